namespace Plumora.Game.Island;

public sealed partial class RoomData
{
    /// <summary>Where the room is seen; several can share a scene.</summary>
    public string sceneName = "";

    /// <summary>What a level that belongs to this room looks like around its board.</summary>
    public string m_ingameDecoName = "";

    public string m_ingameUIName = "";

    public string roomId => Id;
}
