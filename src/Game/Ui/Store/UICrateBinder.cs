using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the crate of a loot pack as a model. Its lid opens, and the cards that are still in it look out.</summary>
public sealed class UICrateBinder : UIBinderBase
{
    private const float OpenAngle = 100;
    private const float SecondsToOpen = 0.4f;
    private const int MostCards = 6;

    private readonly List<SceneObject> cards = [];
    private SceneObject? crate;
    private Transform? lid;
    private string shownPack = "";
    private float opened;
    private float target;

    /// <summary>The member that yields the pack's id.</summary>
    [Authored]
    [BindableProperty]
    public string PackProperty { get; set; } = "";

    /// <summary>The member that says whether the lid is open. Without one it is closed.</summary>
    [Authored]
    [BindableProperty]
    public string OpenProperty { get; set; } = "";

    /// <summary>The member that counts the cards in it.</summary>
    [Authored]
    [BindableProperty]
    public string CardsProperty { get; set; } = "";

    [Authored] public SceneObject? Stand { get; set; }

    protected override bool Reads(string member) => member == PackProperty || member == OpenProperty || member == CardsProperty;

    protected override void OnBind()
    {
        target = Invoke(HostViewModel, OpenProperty) is true ? 1 : 0;
        if (Invoke(HostViewModel, PackProperty) is string { Length: > 0 } pack && pack != shownPack)
        {
            Show(pack);
        }

        ShowCards(target > 0 && Invoke(HostViewModel, CardsProperty) is int count ? Math.Min(count, MostCards) : 0);
    }

    protected override void OnUpdate()
    {
        if (lid is not null && opened != target)
        {
            var step = Clock.Delta / SecondsToOpen;
            Turn(opened + Math.Clamp(target - opened, -step, step));
        }
    }

    private void Show(string pack)
    {
        crate?.Destroy();
        cards.Clear();
        crate = GameHelper.AddChild(Stand ?? SceneObject, KvAssetManager.Load<SceneObject>($"Crate_{pack}"));
        lid = GameHelper.FindInChildren(crate, "Lid")?.Transform;
        shownPack = pack;
        Turn(target);
    }

    // It overshoots a little, and falls back.
    private void Turn(float share)
    {
        opened = share;
        lid?.LocalEulerAngles = new Vector3(OpenAngle * (share + (0.35f * MathF.Sin(share * MathF.PI) * share)), 0, 0);
    }

    private void ShowCards(int count)
    {
        if (crate is null || count == cards.Count)
        {
            return;
        }

        cards.ForEach(static c => c.Destroy());
        cards.Clear();
        for (var i = 0; i < count; i++)
        {
            var card = GameHelper.AddChild(crate, KvAssetManager.Load<SceneObject>("CrateCard"))!;
            var side = count == 1 ? 0 : (2f * i / (count - 1)) - 1;
            (card.Transform.LocalPosition, card.Transform.LocalEulerAngles) = (new Vector3(side * 0.14f, 0.15f, -0.12f + (i * 0.04f)), new Vector3(8, 0, side * -11));
            cards.Add(card);
        }
    }
}
