using System.Numerics;
using System.Reflection;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>
/// Ties the parts of a screen to the view model above them. Members are named with <c>nameof</c>; one that the view model doesn't have stops the build here.
/// </summary>
internal static class Bindings
{
    // A pressed face gives way and darkens a little.
    private static readonly Color Pressed = new(0.88f, 0.9f, 0.92f);

    // Seen as in the city, with the door towards the viewer.
    private static readonly Vector3 FromTheFront = new(15, 135, 345);

    /// <summary>The value as a text, or in a format, as in "{0:N0} left".</summary>
    public static Label Shows(this Label label, string member, string format = "")
    {
        var binder = label.SceneObject.Add<UILabelBinder>();
        (binder.BindProperties, binder.StringFormat) = ([new(label.Require(member))], format);
        return label;
    }

    /// <summary>The text whose key the member yields.</summary>
    public static Label ShowsText(this Label label, string package, string keyMember, params LocReplacement[] values)
    {
        var binder = label.AddTextBinder(keyMember, values);
        binder.LocPackage = package;
        return label;
    }

    /// <summary>The text whose package and key the members yield.</summary>
    public static Label ShowsTextOf(this Label label, string packageMember, string keyMember, params LocReplacement[] values)
    {
        label.AddTextBinder(keyMember, values).LocPackageProperty = label.Require(packageMember);
        return label;
    }

    /// <summary>The label of a button's face.</summary>
    public static Label Words(this CanvasRect face) => face.SceneObject.GetBelow<Label>(includeInactive: true)!;

    /// <summary>A fixed text of the game with values in it.</summary>
    public static Label Says(this Label label, TextName text, params LocReplacement[] values)
    {
        var binder = label.SceneObject.Add<UILocLabelBinder>();
        (binder.LocPackage, binder.LocKey, binder.BindProperties) = (text.Bundle, text.Key, values);
        Array.ForEach(values, label.RequireValue);
        return label;
    }

    /// <summary>Words in English with values in them, as in "Reach {score}".</summary>
    public static Label Says(this Label label, string english, params LocReplacement[] values)
    {
        ScreenList.Say(english);
        return label.Says(new TextName(FixedWords.Bundle, english), values);
    }

    /// <summary>The picture that the member names.</summary>
    public static Image Shows(this Image image, string member)
    {
        var binder = image.SceneObject.Add<UISpriteBinder>();
        (binder.BindProperty, binder.FallbackToDefault) = (image.Require(member), true);
        return image;
    }

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public static Slider Shows(this Slider bar, string member)
    {
        bar.SceneObject.Add<UISliderBinder>().BindProperty = bar.Require(member);
        return bar;
    }

    /// <summary>A switch that shows one member and tells another.</summary>
    public static Toggle Switches(this Toggle toggle, string member, string method)
    {
        toggle.SceneObject.Add<UIToggleBinder>().BindProperty = toggle.Require(member);
        toggle.Changed.Listen(toggle.HostOf(), RequireMethod(toggle.HostOf(), method));
        return toggle;
    }

    /// <summary>It is there only while the member has that value.</summary>
    public static T ShownWhen<T>(this T part, string member, object? value = null)
        where T : Component
    {
        var binder = part.SceneObject.Add<UIStateSwitchBinder>();
        (binder.StateProperty, binder.States) = (part.Require(member), [new((value ?? true).ToString()!, part.SceneObject)]);
        return part;
    }

    /// <summary>A child for each element of a list. The row has a view model of its own.</summary>
    public static CanvasRect Lists(this CanvasRect parent, string member, ScreenContent row)
    {
        var binder = parent.SceneObject.Add<UILayoutViewModelBinder>();
        (binder.BindProperty, binder.PrefabToSpawn) = (parent.Require(member), row.Template);
        return parent;
    }

    /// <summary>A building of the game, by the members that yield its id, its colours and the seed of its look.</summary>
    public static CanvasRect ShowsBuilding(this CanvasRect place, string member, string paletteMember = "", string seedMember = "")
    {
        var binder = place.SceneObject.Add<UIBuildingBinder>();
        (binder.BuildingIdProperty, binder.PaletteIdProperty, binder.RngSeedProperty) = (place.Require(member), place.Require(paletteMember), place.Require(seedMember));
        binder.LocalEulerAngles = FromTheFront;
        return place;
    }

    /// <summary>A building that is always the same.</summary>
    public static CanvasRect ShowsBuilding(this CanvasRect place, RecordName<ProtoBuilding> id)
    {
        var binder = place.SceneObject.Add<UIBuildingBinder>();
        (binder.BuildingId, binder.LocalEulerAngles) = (id, FromTheFront);
        return place;
    }

    /// <summary>A hero, by the members that yield who it is and what it does.</summary>
    public static CanvasRect ShowsHero(this CanvasRect place, string member, string stateMember)
    {
        var binder = place.SceneObject.Add<UICitizenHeroBinder>();
        (binder.HeroIdProperty, binder.CitizenStateProperty) = (place.Require(member), place.Require(stateMember));
        return place;
    }

    /// <summary>A hero who is always the same.</summary>
    public static CanvasRect ShowsHero(this CanvasRect place, string id, CitizenState state = CitizenState.WAITING)
    {
        var binder = place.SceneObject.Add<UICitizenHeroBinder>();
        (binder.HeroId, binder.UsualState) = (id, state);
        return place;
    }

    /// <summary>Makes a button of a face. A click calls the method of the view model.</summary>
    public static CanvasRect Calls(this CanvasRect face, string method)
    {
        var button = face.SceneObject.Add<BasicButton>();
        button.pressedColor = Pressed;
        button.OnTap.Listen(face.HostOf(), RequireMethod(face.HostOf(), method));
        return face;
    }

    private static UILocLabelBinder AddTextBinder(this Label label, string keyMember, LocReplacement[] values)
    {
        var binder = label.SceneObject.Add<UILocLabelBinder>();
        (binder.LocKeyProperty, binder.BindProperties) = (label.Require(keyMember), values);
        Array.ForEach(values, label.RequireValue);
        return binder;
    }

    /// <summary>Passes on the name of a member that the host has.</summary>
    public static string Require(this Component part, string member)
    {
        var host = part.HostOf();
        return member.Length == 0 || ViewModelMethodCache.Of(host).GetPropertyInfo(member) is not null
            ? member
            : throw new InvalidOperationException($"{host.GetType().Name} has no {member} to show.");
    }

    // Whole numbers between words are grouped, unless the screen says how it wants them.
    private static void RequireValue(this Label label, LocReplacement value)
    {
        var type = ViewModelMethodCache.Of(label.HostOf()).GetPropertyInfo(label.Require(value.PropertyName))?.ResultType;
        if (value.Type == ReplacementType.String && (type == typeof(int) || type == typeof(long)))
        {
            (value.Type, value.StringFormat) = (ReplacementType.Number, "N0");
        }
    }

    private static string RequireMethod(ViewModelBase host, string method) =>
        host.GetType().GetMember(method, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public).Length > 0
            ? method
            : throw new InvalidOperationException($"{host.GetType().Name} has no {method} to call.");

    private static ViewModelBase HostOf(this Component part) =>
        part.Transform.Parent?.SceneObject.GetAbove<ViewModelBase>() ?? part.SceneObject.Get<ViewModelBase>()
            ?? throw new InvalidOperationException($"There is no view model above {part.SceneObject.Name}.");
}
