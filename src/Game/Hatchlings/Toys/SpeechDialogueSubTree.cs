using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Meets another hatchling and talks with it in turns.</summary>
public sealed partial class SpeechDialogueSubTree : Component;
