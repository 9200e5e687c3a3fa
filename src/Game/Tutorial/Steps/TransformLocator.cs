using Spirefold.Engine;

namespace Spirefold;

/// <summary>How scripts name an object: by its name, or by a path of names that ends in it. Only active objects are found.</summary>
public readonly record struct TransformLocator(string? Id)
{
    public Transform? First => string.IsNullOrEmpty(Id) ? null : GameHelper.FindObjectByName(Id)?.Transform;

    public IEnumerable<Transform> All => string.IsNullOrEmpty(Id) ? [] : GameHelper.FindObjectsByName(Id).Select(static o => o.Transform);
}
