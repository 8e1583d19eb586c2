namespace Plumora.Engine;

/// <summary>A touch as one of its two sides sees it.</summary>
/// <param name="Own">The collider of this side.</param>
/// <param name="Other">The collider that is touched; its object has the layer and the tag.</param>
/// <param name="Impulse">How strong the push of this step was; 0 where one of them is a trigger.</param>
/// <param name="Speed">How fast they met or rubbed, in world units a second.</param>
public readonly record struct Contact(Collider Own, Collider Other, float Impulse, float Speed)
{
    public SceneObject Object => Other.Object;

    /// <summary>They overlap without pushing each other.</summary>
    public bool IsTrigger => Own.IsTrigger || Other.IsTrigger;
}

/// <summary>
/// For components that want to know what their object touches: those on the collider's object, and on that of its body.
/// Told in the fixed steps.
/// </summary>
public interface IContactListener
{
    void OnContactBegin(in Contact contact) { }

    void OnContactStay(in Contact contact) { }

    /// <summary>They parted, or the other one went away.</summary>
    void OnContactEnd(in Contact contact) { }
}
