using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>One file of templates and what they are made of.</summary>
/// <param name="Fill">Adds each template under the name that the game data calls it by.</param>
internal sealed record ModelBundle(string Name, Action<BundleWriter> Fill);
