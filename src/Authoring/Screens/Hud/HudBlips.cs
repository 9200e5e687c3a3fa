using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>A stream of coins, or of whatever else is won, that leaves a card and flies to its counter. Code tells it where that is, and when a coin leaves.</summary>
internal static class HudBlips
{
    private const float Seconds = 0.6f;

    /// <summary>By the names under which the records ask for them.</summary>
    public static IEnumerable<SceneObject> All =>
        from record in Currencies.All
        let id = record switch
        {
            ProtoCurrency { HUDBlipPrefab: not null } money => money.id,
            ProtoCityItem { HUDBlipPrefab: not null } item => item.id,
            _ => null,
        }
        where id is not null
        select Make(id);

    public static string NameOf(string currency) => $"HudBlip{currency}";

    private static SceneObject Make(string id) => Template.Author(() =>
    {
        var root = new SceneObject(NameOf(id));
        var coins = root.Add<ParticleSystem>();
        (coins.EmitsByItself, coins.Shape, coins.ShapeRadius, coins.ConeAngle) = (false, ParticleShape.Cone, 24, 50);
        (coins.StartSpeed, coins.StartLifetime, coins.StartSize) = (new(500, 900), Seconds, 72);
        coins.SizeOverLifetime = Curve.Through((0, 0.5f), (0.2f, 1.1f), (0.7f, 1), (1, 0.8f));
        var icon = Pictures.All.First(i => i.Name == $"icon_{id}");
        root.Add<ParticleRenderer>().SharedMaterial = new Material(Shader.Flat, NameOf(id)) { MainTexture = icon.Texture };
        return root;
    });
}
