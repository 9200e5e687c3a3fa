using Spirefold.Engine;

namespace Spirefold;

/// <summary>Marks a part that a copy of the building does without.</summary>
public sealed class BuildingRemovalTag : Component
{
    public enum Mode
    {
        /// <summary>The building is held in the hand.</summary>
        Merge = 0,

        /// <summary>It is a picture among the interface.</summary>
        UI = 1,
    }

    [Authored]
    public Mode RemoveForMode { get; set; }

    public static void RemoveTaggedBuildingHierarchy(SceneObject? go, Mode mode)
    {
        foreach (var tag in go == null ? [] : go.GetAllBelow<BuildingRemovalTag>(includeInactive: true))
        {
            if (tag.RemoveForMode == mode)
            {
                // Who measures the copy in this frame counts only what is active.
                tag.SceneObject.Active = false;
                tag.SceneObject.Destroy();
            }
        }
    }
}
