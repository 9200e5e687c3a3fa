using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A line around the player's land, while he plans what to put on it.</summary>
public sealed class LandBorder : Component
{
    private readonly List<SceneObject> lines = [];

    /// <summary>One tile long, from its place along x.</summary>
    [Authored] public SceneObject? Line { get; set; }

    private static BuildModeModel Plan => BuildModeModel.Instance;

    protected override void OnAwake()
    {
        Plan.IsBuildPanel.Changed += OnPlanChanged;
        GameboardModel.Instance.OnSubdivisionUnlocked += OnLandUnlocked;
    }

    protected override void OnDestroy()
    {
        Plan.IsBuildPanel.Changed -= OnPlanChanged;
        GameboardModel.Instance.OnSubdivisionUnlocked -= OnLandUnlocked;
    }

    // No parcel has what lies beyond the board, out at sea.
    private static bool IsOwn(int x, int z) =>
        GameboardModel.Instance.Get(new TileCoordinates(x, z)) is not null && LandSubdivisionSystem.Instance.IsUnlocked(new TileCoordinates(x, z));

    private void OnPlanChanged(object? sender, EventArgs? args) => Draw();

    private void OnLandUnlocked(string subdivisionId) => Draw();

    private void Draw()
    {
        lines.ForEach(static l => l.Destroy());
        lines.Clear();
        if (!Plan.IsBuildPanel.Value)
        {
            return;
        }

        var city = GameboardModel.Instance.CityDimensions;
        for (var z = city.MinZ; z <= city.MaxZ + 1; z++)
        {
            var row = z;
            DrawRow(city.MinX, city.MaxX, x => IsOwn(x, row) != IsOwn(x, row - 1), x => new Vector3(x, 0, row), 0);
        }

        for (var x = city.MinX; x <= city.MaxX + 1; x++)
        {
            var column = x;
            DrawRow(city.MinZ, city.MaxZ, z => IsOwn(column, z) != IsOwn(column - 1, z), z => new Vector3(column, 0, z), -90);
        }
    }

    /// <summary>One line for each run of tiles with the border on the same side.</summary>
    private void DrawRow(int first, int last, Func<int, bool> isBorder, Func<int, Vector3> corner, float yaw)
    {
        for (var i = first; i <= last; i++)
        {
            var begin = i;
            while (i <= last && isBorder(i))
            {
                i++;
            }

            if (i > begin && GameHelper.AddChild(SceneObject, Line) is { } line)
            {
                line.Transform.LocalPosition = corner(begin);
                line.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
                line.Transform.LocalScale = new Vector3(i - begin, 1, 1);
                lines.Add(line);
            }
        }
    }
}
