/*
 * Builds the object tree that the bundle and instantiation benchmarks share.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A tree of 20 objects, some below others, each with a component.</summary>
internal static class SampleTree
{
    public static SceneObject Build()
    {
        var root = new SceneObject("root");
        var last = root;
        for (var i = 0; i < 19; i++)
        {
            // Every fourth part starts a new chain below the root: parts 0 to 3 form one, 4 to 7
            // the next, and 16 to 18 the last.
            last = new SceneObject("part", i % 4 == 0 ? root : last);
            last.Transform.LocalPosition = new Vector3(i, 0, 0);
            var part = last.Add<Part>();
            part.Speed = i;
            part.Label = "label";
            // Makes the tree refer to one of its own objects.
            part.Owner = root;
        }

        return root;
    }

    public sealed class Part : Component
    {
        [Authored] public float Speed;
        [Authored] public string Label = "";
        [Authored] public Vector4 Tint;
        [Authored] public SceneObject? Owner;
    }
}
