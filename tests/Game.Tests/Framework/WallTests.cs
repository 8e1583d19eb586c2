using NetArchTest.Rules;

namespace Plumora.Game.Framework;

public sealed class WallTests
{
    /// <summary>Every screen stands on the framework, so it must not lean on any of them.</summary>
    [Fact]
    public void The_framework_names_no_feature()
    {
        string own = typeof(PopupManager).Namespace!;
        string[] features =
        [
            .. typeof(PopupManager).Assembly.GetTypes().Select(type => type.Namespace)
                .OfType<string>().Distinct().Where(name => name != own && !name.StartsWith("System", StringComparison.Ordinal)),
        ];
        var result = Types.InAssembly(typeof(PopupManager).Assembly).That().ResideInNamespace(own)
            .ShouldNot().HaveDependencyOnAny(features).GetResult();
        Assert.Empty(result.FailingTypeNames ?? []);
    }
}
