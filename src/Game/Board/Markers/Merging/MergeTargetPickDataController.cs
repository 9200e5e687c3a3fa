using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The tiles that a marker stands for. That of a group goes along with the building in the hand: to the middle of those that would merge now.</summary>
public sealed class MergeTargetPickDataController : Component, IPointerClickHandler
{
    private const int LeastForFive = 4;

    private readonly Dictionary<int, float> distances = [];
    private readonly Comparison<int> byDistance;
    private int which;
    private (int Nearest, int Handle)? placedFor;

    public MergeTargetPickDataController() => byDistance = (a, b) => distances[a].CompareTo(distances[b]);

    public event Action? OnDataChanged;

    /// <summary>The nearest to the building in the hand comes first.</summary>
    public int[] SortedTargets { get; private set; } = [];

    public void SetData(int[] tiles)
    {
        (which, placedFor) = (0, null);
        distances.Clear();
        SortedTargets = [.. tiles];
        Array.ForEach(SortedTargets, Measure);
        Sort();
        OnDataChanged?.Invoke();
    }

    /// <summary>A tap on the marker is meant for the building below it.</summary>
    public void OnPointerClick(PointerEvent data) => GameboardInputSystem.Instance.PointerClicked(new TileCoordinates(SortedTargets[0]));

    protected override void OnUpdate()
    {
        if (MergeHandleViewModel.activeHandle is not { } handle || SortedTargets.Length < LeastForFive)
        {
            return;
        }

        // One a frame: the hand is slower than that.
        which = (which + 1) % SortedTargets.Length;
        Measure(SortedTargets[which]);
        Sort();
        var place = (SortedTargets[0], handle.TargetCoord.index);
        if (placedFor != place)
        {
            placedFor = place;
            PlaceOver(handle.MergesFrom, handle.Comer);
        }
    }

    private void Measure(int index)
    {
        var coord = new TileCoordinates(index);
        var hand = MergeHandleViewModel.activeHandle?.TargetCoord;
        var center = hand is { } at ? new Vector2(at.x + 0.5f, at.y + 0.5f) : Vector2.Zero;
        distances[index] = Vector2.DistanceSquared(new Vector2(coord.x, coord.y), center);
    }

    private void Sort() => Array.Sort(SortedTargets, byDistance);

    private void PlaceOver(int origin, string? comer)
    {
        var group = new MergeGroup(GameboardModel.Instance);
        group.Find(origin, new TileCoordinates(SortedTargets[0]), comer);
        var merging = group.Targets.Where(t => t != origin).ToArray();
        if (merging.Length == 0)
        {
            return;
        }

        var sum = Vector2.Zero;
        foreach (var index in merging)
        {
            var coord = new TileCoordinates(index);
            sum += new Vector2(coord.x, coord.y);
        }

        var middle = sum / merging.Length;
        Transform.Position = new Vector3(middle.X + 0.5f, Transform.Position.Y, middle.Y + 0.5f);
    }
}
