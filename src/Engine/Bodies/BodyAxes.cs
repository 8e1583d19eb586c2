namespace Plumora.Engine;

/// <summary>Ways in which a body can move and turn in the world.</summary>
[Flags]
public enum BodyAxes
{
    None = 0,
    MoveX = 1,
    MoveY = 2,
    MoveZ = 4,
    Move = MoveX | MoveY | MoveZ,
    TurnX = 8,
    TurnY = 16,
    TurnZ = 32,
    Turn = TurnX | TurnY | TurnZ,
    All = Move | Turn,
}
