namespace Spirefold.Engine;

/// <summary>The parts of a tree in the order that references count them: each object, its components, then its children.</summary>
internal static class TemplateNodes
{
    public static List<EngineObject> Of(SceneObject root)
    {
        var nodes = new List<EngineObject>();
        Add(root, nodes);
        return nodes;
    }

    private static void Add(SceneObject at, List<EngineObject> nodes)
    {
        nodes.Add(at);
        nodes.AddRange(at.ComponentList.Where(c => !c.IsDestroyed));
        foreach (var child in at.Transform.ChildList)
        {
            if (!child.IsDestroyed)
            {
                Add(child.SceneObject, nodes);
            }
        }
    }
}
