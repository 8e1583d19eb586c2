/*
 * Wraps one string in a record that compares by value.
 */
namespace Plumora.Game.LiveEvents;

public sealed record RaidRoomData(string m_ingameDecoName);
