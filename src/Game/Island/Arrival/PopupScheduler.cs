using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The popups that wait for the player on entering the island, one after another.</summary>
public sealed class PopupScheduler : IPopupCompanion;
