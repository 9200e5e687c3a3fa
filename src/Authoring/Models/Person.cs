using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>How somebody looks. What makes them known from afar is built last: a hat, a tool, a beard.</summary>
/// <param name="Extras">Places by joint: "head" is the middle of the skull's foot, "body" that of the hips, "hand" the right one.</param>
internal sealed record Person(string Name, Paint Skin, Paint Hair, Paint Shirt, Paint Trousers, Action<Func<string, MeshKit>>? Extras = null)
{
    public bool HasLongHair { get; init; }

    public bool HasSkirt { get; init; }
}
