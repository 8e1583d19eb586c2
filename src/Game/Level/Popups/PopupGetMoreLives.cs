using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>For who wants to play without a life.</summary>
public sealed partial class PopupGetMoreLives : PopupBase;
