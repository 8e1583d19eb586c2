using System.Numerics;
using System.Text.Json;
using Plumora.Board;

namespace Plumora.Game.Player;

/// <summary>Something the player owns, as it is stored and sent.</summary>
public class InventoryItemBase
{
    public Inventory.ItemTypes itemType;

    /// <summary>The same type as a number, which every search compares.</summary>
    public int itemTypeNum;

    /// <summary>What the item is within its type.</summary>
    public string? stringId;

    /// <summary>Tells several items of one type and stringId apart.</summary>
    public string? instanceId;

    public int count;
    public int level;

    public InventoryItemBase()
    {
    }

    public InventoryItemBase(Inventory.ItemTypes type, string? id = null, int amount = 0)
    {
        itemType = type;
        itemTypeNum = (int)type;
        stringId = id;
        count = amount;
    }

    public virtual void CopyFrom(InventoryItemBase source)
    {
        itemType = source.itemType;
        itemTypeNum = source.itemTypeNum;
        stringId = source.stringId;
        instanceId = source.instanceId;
        count = source.count;
        level = source.level;
    }

    public static T CloneByJson<T>(T item) where T : InventoryItemBase =>
        (T)JsonSerializer.Deserialize<InventoryItemBase>(JsonSerializer.Serialize<InventoryItemBase>(item, Records.Hinted), Records.Hinted)!;
}

public interface IConsumableInventoryItem
{
    bool CanConsume(int amount);

    bool Consume(int amount);
}

/// <summary>A counter: only these can be used up.</summary>
public class ConsumableInventoryItem : InventoryItemBase, IConsumableInventoryItem
{
    public ConsumableInventoryItem()
    {
    }

    public ConsumableInventoryItem(Inventory.ItemTypes type, string? id = null, int amount = 0) : base(type, id, amount)
    {
    }

    public bool CanConsume(int amount) => count >= amount;

    public bool Consume(int amount)
    {
        if (!CanConsume(amount))
            return false;
        count -= amount;
        return true;
    }
}

public class LivesInventoryItem : ConsumableInventoryItem
{
    /// <summary>The instant from which the next life is counted.</summary>
    public DateTime lastLifeRefillTime;

    public LivesInventoryItem()
    {
    }

    public LivesInventoryItem(int amount, DateTime now) : base(Inventory.ItemTypes.Life, nameof(Inventory.ItemTypes.Life), amount) =>
        lastLifeRefillTime = now;

    /// <summary>Lives and their clock belong to the device; no other copy overwrites them.</summary>
    public override void CopyFrom(InventoryItemBase source)
    {
    }
}

public class HatchlingInventoryItem : InventoryItemBase
{
    public int itemVersion;

    /// <summary>What the hatchling wears; empty when undressed.</summary>
    public string? outfitId;

    public bool allOutfitsReward;

    /// <summary>Not seen by the player yet. Never leaves the device.</summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public bool isNew;

    public override void CopyFrom(InventoryItemBase source)
    {
        base.CopyFrom(source);
        if (source is not HatchlingInventoryItem hatchling)
            return;
        itemVersion = hatchling.itemVersion;
        outfitId = hatchling.outfitId;
    }
}

/// <summary>Nothing makes these any more; older players still own some.</summary>
public class DecorationInventoryItem : InventoryItemBase
{
    public float x, y, z;
    public string? roomId;
    public bool flipped;

    public Vector3 Position
    {
        get => new(x, y, z);
        set => (x, y, z) = (value.X, value.Y, value.Z);
    }

    public override void CopyFrom(InventoryItemBase source)
    {
        base.CopyFrom(source);
        if (source is not DecorationInventoryItem decoration)
            return;
        Position = decoration.Position;
        roomId = decoration.roomId;
        flipped = decoration.flipped;
    }
}

/// <summary>A gift that helps in one level.</summary>
public class LevelBoundInventoryItem : InventoryItemBase
{
    /// <summary>Who or what gave it.</summary>
    public string? senderId;

    public LevelBoundInventoryItem()
    {
    }

    public LevelBoundInventoryItem(string kind, int amount, string sender, int levelIndex, string? id = null)
        : base(Inventory.ItemTypes.LevelBoundInventoryItem, kind, amount)
    {
        instanceId = id ?? Guid.NewGuid().ToString();
        senderId = sender;
        level = levelIndex;
    }

    public enum LevelBoundItemTypes
    {
        None = 0,
        ExtraMoves = 1,
        BoosterPyrra = 2,
        BoosterVexel = 3,
        BoosterThudra = 4,
        BoosterDoublePyrra = 5,
        BoosterAll = 6,
        BoosterRandom = 7,
    }

    /// <summary>None for a gift of a kind that this version doesn't know.</summary>
    public LevelBoundItemTypes LevelBoundItemType =>
        Enum.TryParse(stringId, out LevelBoundItemTypes kind) && Enum.IsDefined(kind) ? kind : LevelBoundItemTypes.None;

    public int GetExtraMoves() => LevelBoundItemType == LevelBoundItemTypes.ExtraMoves ? count : 0;

    public List<TileObject.Type>? GetHeroTypes() => LevelBoundItemType switch
    {
        LevelBoundItemTypes.BoosterPyrra => [TileObject.Type.Hero1],
        LevelBoundItemTypes.BoosterVexel => [TileObject.Type.Hero3],
        LevelBoundItemTypes.BoosterThudra => [TileObject.Type.Hero2],
        LevelBoundItemTypes.BoosterDoublePyrra => [TileObject.Type.Hero1, TileObject.Type.Hero1],
        LevelBoundItemTypes.BoosterAll => [TileObject.Type.Hero1, TileObject.Type.Hero2, TileObject.Type.Hero3],
        _ => null,
    };

    public override void CopyFrom(InventoryItemBase source)
    {
        base.CopyFrom(source);
        if (source is LevelBoundInventoryItem gift)
            senderId = gift.senderId;
    }
}
