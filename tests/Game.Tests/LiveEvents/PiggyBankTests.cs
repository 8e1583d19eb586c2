using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

public sealed class PiggyBankTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdatePiggyBankProgress UpdatePiggyBankProgress progress
        """);

    [Fact]
    public void Before_the_store_is_open_the_bank_says_what_is_in_it_and_sells_nothing()
    {
        using var stage = new GameStage().Start();
        PopupBase[] screens = [stage.Get<PopupPiggyBank>(), stage.Get<PopupPiggyBankNotEnoughGem>()];
        foreach (var screen in screens)
        {
            screen.DebugOpen();
            stage.World.StepSeconds(1);
        }

        string[] closed = ["500 Buy now False", "1400 Buy now False"], open = ["500 $1.99 True", "1400 $4.99 False"];
        Assert.All(screens, screen => Assert.Equal(closed, Offers(screen)));
        Assert.Equal(("2500", "Buy now"), (Egg("Gems"), Egg("Price")));

        VornSDK.Server = new SetAccounts();
        stage.Login("me", HatchServices.UserLoginStatuses.SameUser);
        stage.Services.StartRoutine(stage.Services.InitializePayments());
        stage.World.StepSeconds(1);
        Assert.All(screens, screen => Assert.Equal(open, Offers(screen)));
        Assert.Equal("$4.99", Egg("Price"));

        string Egg(string name) => Text(screens[0].Object.FindDeep("Egg")!, name);
    }

    private static string[] Offers(PopupBase screen) =>
    [
        .. screen.Object.GetAllBelow<PiggyBankOfferItem>().Where(static offer => offer.Object.IsActive)
            .Select(static offer => $"{Text(offer.Object, "Value")} {Text(offer.Object, "Price")} {offer.Object.FindDeep("Buy")!.Get<Button>()!.Interactable}"),
    ];

    private static string Text(SceneObject place, string name) => place.FindDeep(name)!.Get<Label>()!.Text;
}
