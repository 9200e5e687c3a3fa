using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>Models that are no buildings, on a screen.</summary>
internal static class ModelPictures
{
    private static readonly Material Lit = MakeMaterial();

    /// <summary>Light from behind what matters.</summary>
    public static Icon Rays { get; } = MakeRays();

    /// <summary>A model on its own stand. One unit is as long as the rectangle is wide.</summary>
    public static Transform ShowsModel(this CanvasRect place, Mesh mesh, float unit, float yaw = 30, float tilt = -24)
    {
        var stand = Stand(place, unit, yaw, tilt);
        Put(stand, mesh);
        return stand;
    }

    /// <summary>A crate, its lid open by so many degrees.</summary>
    public static Transform ShowsCrate(this CanvasRect place, string kind, float unit, float open = 0, float yaw = 26, float tilt = -24)
    {
        var stand = place.ShowsModel(CrateModels.Body(kind), unit, yaw, tilt);
        var lid = Put(stand, CrateModels.Lid(kind));
        lid.LocalPosition = new Vector3(0, CrateModels.LidHeight, CrateModels.HalfDepth);
        lid.LocalEulerAngles = new Vector3(open, 0, 0);
        return stand;
    }

    /// <summary>A building of the game from its street side, its foot at the lower edge of the rectangle.</summary>
    public static CanvasRect ShowsFront(this CanvasRect place, RecordName<ProtoBuilding> id, float yaw = 215, float foot = 0.2f)
    {
        var stand = Stand(place, 1, yaw, -26);
        stand.Parent!.LocalPosition = new Vector3((0.5f - place.Pivot.X) * place.Width, (foot - place.Pivot.Y) * place.Height, 0);
        place.ShowsBuilding(id);
        var binder = place.SceneObject.Get<UIBuildingBinder>()!;
        (binder.Parent, binder.LocalPosition, binder.LocalEulerAngles) = (stand.SceneObject, Vector3.Zero, Vector3.Zero);
        binder.RectBehavior = new(ScaleToRect: true, CenterOnRect: false);
        return place;
    }

    /// <summary>An open crate, with so many closed cards that look out of it.</summary>
    public static void ShowsOpenCrate(this CanvasRect place, string kind, float unit, int cards)
    {
        var stand = place.ShowsCrate(kind, unit, 100, 22, -20);
        for (var i = 0; i < cards; i++)
        {
            var card = Put(stand, CrateModels.Card());
            var side = i - ((cards - 1) / 2f);
            card.LocalPosition = new Vector3(side * 0.15f, 0.16f, -0.1f + (i * 0.07f));
            card.LocalEulerAngles = new Vector3(8, 0, side * -11);
        }
    }

    private static Transform Stand(CanvasRect place, float unit, float yaw, float tilt)
    {
        var leaning = new SceneObject("Tilt", place.SceneObject);
        (leaning.Transform.LocalEulerAngles, leaning.Transform.LocalScale) = (new Vector3(tilt, 0, 0), new Vector3(unit));
        var stand = new SceneObject("Model", leaning);
        stand.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return stand.Transform;
    }

    private static Transform Put(Transform stand, Mesh mesh)
    {
        var model = new SceneObject(mesh.Name, stand.SceneObject);
        model.Add<MeshFilter>().Mesh = mesh;
        model.Add<MeshRenderer>().SharedMaterial = Lit;
        return model.Transform;
    }

    private static Material MakeMaterial()
    {
        var material = new Material(Shader.Lit, "ModelPictures");
        material.EnableKeyword("_VARIANT_UI");
        return material;
    }

    private static Icon MakeRays()
    {
        var rays = new Outline();
        for (var i = 0; i < 14; i++)
        {
            var (from, to) = (((i * 360f / 14) - 6) * MathF.PI / 180, ((i * 360f / 14) + 6) * MathF.PI / 180);
            rays.Polygon((12, 12), (12 + (MathF.Cos(from) * 11.8f), 12 + (MathF.Sin(from) * 11.8f)), (12 + (MathF.Cos(to) * 11.8f), 12 + (MathF.Sin(to) * 11.8f)));
        }

        return new Icon("rays") { { Color.White, rays } };
    }
}
