using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Several objects of which one is shown.</summary>
public sealed class GraphicSelector : Component
{
    public List<SceneObject> objectList = [];

    public int Length => objectList.Count;

    /// <summary>A number that none has hides all.</summary>
    public void ShowObject(int index)
    {
        for (int i = 0; i < objectList.Count; i++)
            objectList[i].SetActive(i == index);
    }

    public SceneObject? GetObject() => objectList.Find(static shown => shown.ActiveSelf);
}
