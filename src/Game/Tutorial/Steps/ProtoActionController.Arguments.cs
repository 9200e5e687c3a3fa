using System.Globalization;

namespace Spirefold;

// What the script says about the step, by position. What is missing or unreadable counts as nothing.
public abstract partial class ProtoActionController
{
    protected int ArgumentCount => Data.args?.Length ?? 0;

    protected static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    protected string? GetString(int index) => index < ArgumentCount ? Data.args![index] : null;

    protected bool GetBool(int index) => bool.TryParse(GetString(index), out var value) && value;

    protected float GetInt(int index) => int.TryParse(GetString(index), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    protected float GetFloat(int index) => float.TryParse(GetString(index), NumberStyles.Any, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>The record that an argument names.</summary>
    protected T? Find<T>(int index)
        where T : ProtoData => Database.GetDataByTypeAndId<T>(GetString(index) ?? "");

    /// <summary>The tile of the place that an argument names.</summary>
    protected TileCoordinates? FindPlace(int index) => Find<ProtoNamedCoordinate>(index)?.TileCoordinate?.ToTileCoordinates();

    /// <summary>The places from an argument on, to the first empty one.</summary>
    protected List<TileCoordinates> FindPlaces(int index) =>
        [.. Enumerable.Range(index, Math.Max(0, ArgumentCount - index)).TakeWhile(i => !string.IsNullOrEmpty(GetString(i))).Select(FindPlace).OfType<TileCoordinates>()];
}
