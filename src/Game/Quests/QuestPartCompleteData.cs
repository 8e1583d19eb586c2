namespace Plumora.Game.Quests;

/// <summary>What the server has to know of a finished part of a quest.</summary>
public abstract partial class QuestPartCompleteData;
