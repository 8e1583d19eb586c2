using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Where chests are opened with keys.</summary>
public sealed partial class PopupGachaUnboxing : PopupBase;
