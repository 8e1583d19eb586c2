using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Explains the generator event's birds when they come for the first time.</summary>
public sealed partial class PopupGlintFTUE : PopupBase;
