using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What cars bring to the buildings that they serve, and what they take along.</summary>
internal static class Handovers
{
    private static readonly Material Lit = new(Shader.Lit, "Models");

    // By the car's id.
    private static readonly IReadOnlyDictionary<string, (bool IsBrought, Action<MeshKit> Build)> Things = new Dictionary<string, (bool, Action<MeshKit>)>
    {
        ["CarLorry"] = (true, static kit =>
        {
            kit.Box(0.13f, 0.1f, 0.13f, 0xC08A52);
            kit.At(y: 0.1f).Box(0.13f, 0.006f, 0.03f, 0xF2D28B);
        }),
        ["CarMail"] = (true, static kit =>
        {
            kit.Box(0.15f, 0.03f, 0.1f, 0xFBF6E9);
            kit.At(0.045f, 0.03f, 0.025f).Box(0.03f, 0.004f, 0.03f, 0xE2604A);
        }),
        ["CarBookBus"] = (true, static kit =>
        {
            kit.Box(0.13f, 0.035f, 0.1f, 0x3F8FC0);
            kit.At(y: 0.035f).Turned(12).Box(0.12f, 0.035f, 0.09f, 0xE2604A);
        }),
        ["CarSchoolBus"] = (false, static kit =>
        {
            kit.Box(0.09f, 0.11f, 0.06f, 0x7B6FC4);
            kit.At(z: -0.04f, y: 0.015f).Box(0.06f, 0.05f, 0.03f, 0xF2B736);
        }),
        ["CarTaxi"] = (false, static kit =>
        {
            kit.Box(0.14f, 0.1f, 0.05f, 0xA5673F);
            kit.At(y: 0.1f).Box(0.05f, 0.02f, 0.02f, 0x5B3A26);
        }),
    };

    public static IEnumerable<SceneObject> All => Things.Select(static t => Make($"Handover{t.Key}", t.Value.IsBrought, t.Value.Build));

    /// <summary>Null for a car that only looks in.</summary>
    public static string? Of(string car) => Things.ContainsKey(car) ? $"Handover{car}" : null;

    private static SceneObject Make(string name, bool isBrought, Action<MeshKit> build) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        var kit = new MeshKit();
        build(kit.Scaled(1.5f));
        var thing = new SceneObject("Thing", root);
        thing.Add<MeshFilter>().Mesh = kit.ToMesh(name, onGround: false);
        thing.Add<MeshRenderer>().SharedMaterial = Lit;
        var interaction = root.Add<CarBuildingInteraction>();
        (interaction.Ball, interaction.IsTossed, interaction.Seconds) = (thing.Transform, isBrought, 0.7f);
        return root;
    });
}
