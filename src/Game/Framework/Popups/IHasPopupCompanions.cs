namespace Plumora.Game.Framework;

/// <summary>Brings what stands around the popups, such as a bar of counters. It is made once for each popup manager.</summary>
public interface IHasPopupCompanions : IPlace<IHasPopupCompanions>
{
    IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager);
}
