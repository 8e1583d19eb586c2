namespace Lumet;

public sealed class IdentitySessionParameters
{
    public string ServerUrl { get; set; } = "";
    public string ClientId { get; set; } = "";
    public string ClientVersion { get; set; } = "";
    public string ClientSecret { get; set; } = "";
    public string Locale { get; set; } = "";
    public string DistributionChannel { get; set; } = "";
    public string Definition { get; set; } = "";
    public string BuildId { get; set; } = "";
}
