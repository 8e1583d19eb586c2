using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>One counter of the status bar.</summary>
public sealed class StatusBarCounter : Component
{
    public Label Text { get; set; } = null!;

    /// <summary>Where flying rewards land.</summary>
    public UIRect IconTarget { get; set; } = null!;

    /// <summary>Plays as they land.</summary>
    public Swelling IconAnimation => IconTarget.Object.GetOrAdd<Swelling>();

    public string GainAudio { get; set; } = "";

    /// <summary>What the counter is to reach.</summary>
    public int ActualAmount { get; set; }

    /// <summary>What it shows once its running count has ended.</summary>
    public int VisualAmount { get; set; }

    public Routine? Count { get; set; }

    public void SetAtOnce(int amount)
    {
        Count?.Stop();
        ActualAmount = VisualAmount = amount;
        Write(amount);
    }

    /// <summary>Gifts that are still to be seen arriving may be spent already; nobody reads that they have less than nothing.</summary>
    public void Write(int amount) => Text.Text = Math.Max(amount, 0).ToString(CultureInfo.InvariantCulture);
}
