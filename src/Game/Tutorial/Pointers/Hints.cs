using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes what lessons show from the templates that scripts name. What has no template isn't shown.</summary>
internal static class Hints
{
    public static SceneObject? Load(string? templateId) =>
        string.IsNullOrEmpty(templateId) ? null : KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(templateId)?.prefabPath);

    /// <summary>Pointers that show a movement again and again.</summary>
    /// <param name="templateId">Its record.</param>
    /// <param name="aim">Tells each of them the places of this lesson.</param>
    public static SceneObject? SpawnGesture(string? templateId, Action<QuestHint> aim)
    {
        if (QuestHints.Instance is not { } root || GameHelper.AddChild(root.SceneObject, Load(templateId)) is not { } gesture)
        {
            return null;
        }

        foreach (var hint in gesture.GetAllBelow<QuestHint>())
        {
            aim(hint);
            hint.Run();
        }

        return gesture;
    }

    /// <summary>The next step of a gesture measures its way anew.</summary>
    public static void Recalculate(SceneObject? gesture)
    {
        foreach (var hint in gesture == null ? [] : gesture.GetAllBelow<QuestHint>())
        {
            hint.Recalculate();
        }
    }

    /// <summary>An object of the city over a tile.</summary>
    public static SceneObject? SpawnOnTile(string? templateId, TileCoordinates tile)
    {
        var marker = GameHelper.AddChild(UIContext.Instance.BuildingRoot, Load(templateId));
        marker?.Transform.Position = new Vector3(tile.x + 0.5f, 0, tile.y + 0.5f);
        return marker;
    }
}
