using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>How far the city has come, top right: its people, on their way to the next rank, and its score.</summary>
internal static class Rank
{
    private static readonly Curve Pulse = Curve.Through((0, 1), (0.1f, 1.2f), (0.3f, 1));

    public static void AddTo(CanvasRect bar)
    {
        var place = CanvasRect.New("Rank", bar).Over();
        place.SceneObject.Add<ShapedInset>().Upright = new Edges(0, 0, HudParts.CounterHeight + Theme.Gap, 0);
        var row = place.Row().At(Align.TopRight, Theme.Margin, Theme.Margin).SlidesAway("TopBar", HudParts.Up);
        AddCity(row);
        var menu = row.Group("MenuCorner").AsRow(0, default);
        var otherCity = menu.Panel().AsRow(0, new Edges(32, 0)).Asking(height: HudParts.CounterHeight);
        otherCity.Line("", Theme.Value).Says("I have a city already");
        otherCity.Calls(nameof(UIRootViewModel.OnOtherCityPressed)).SceneObject.Add<PressEffect>();
        otherCity.ShownWhen(nameof(UIRootViewModel.OffersOtherCity));
        var settings = menu.Panel().AsRow(0, new Edges(16, 0)).Asking(height: HudParts.CounterHeight).ComesWith(ProtoFeature.Settings, "SettingsButton");
        settings.Picture(Icons.Gear, 64, Theme.Ink);
        settings.Calls(nameof(UIRootViewModel.OnSettingsPressed)).SceneObject.Add<PressEffect>();
    }

    private static void AddCity(CanvasRect row)
    {
        var plate = row.Panel().AsRow(20, new Edges(16, 32, 0, 0)).Asking(height: HudParts.CounterHeight).ComesWith(ProtoFeature.CityScore, "CityScore");
        var way = plate.Dial(0, 68);
        way.SceneObject.Add<UIFillBinder>().BindProperty = nameof(UIRootViewModel.PopulationMilestoneRatio);
        way.Picture(Icons.Citizen, 34, Theme.Ink).At(Align.Center);
        AddPair(plate, "People", nameof(UIRootViewModel.PopulationString), "");

        // The signs on land for sale ask for as many cups.
        AddPair(plate, "City score", nameof(UIRootViewModel.GetCityScore), "{0:N0}", Pictures.Cup).SceneObject.Add<CityScoreReaction>().ScaleCurve = Pulse;

        // On the ring that is full: at the other corner it would hide words. A tick among counters would only say that all is well.
        var title = plate.ReadyMark(Icons.Gift).RectOf().At(Align.TopLeft, -20, -24).ShownWhen(nameof(UIRootViewModel.MeetsPopultationThreshold));
        title.SceneObject.Add<BuildToolShakeBinder>().BindProperty = nameof(UIRootViewModel.GetTitleShake);
        plate.Calls(nameof(UIRootViewModel.OnPopulationPressed)).SceneObject.Add<PressEffect>();
    }

    private static Label AddPair(CanvasRect plate, string name, string member, string format, Icon? sign = null)
    {
        var pair = plate.Column(0);
        pair.Line("", Theme.Note).Says(name);
        var value = pair.Row(8);
        if (sign is not null)
        {
            value.Picture(sign, 36);
        }

        return value.Line("0", Theme.Value).Shows(member, format);
    }
}
