using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who a hero is, what he has learnt, and what he can do.</summary>
public sealed class InspectCitizenViewModel : ViewModelBase
{
    private const float LookSeconds = 0.75f;
    private const float CheerSeconds = 1.5f;

    private static readonly TextName NoWay = new("Dialogs", "NoWayFlyoff");

    private CitizenInspectController? controller;
    private float xpProgress;

    public Citizen? Hero { get; private set; }

    public string GetNameKey => Hero?.Record.id + "_name";

    /// <summary>Counted from 1.</summary>
    public int GetLevel => Hero is null ? 0 : Hero.CurrentLevel + 1;

    /// <summary>The way to the next level, from 0 to 1.</summary>
    public float GetXpProgress { get => xpProgress; private set => SetProperty(ref xpProgress, value); }

    public bool IsMaxLevel => Hero?.IsMaxLevel == true;

    /// <summary>He waits to be sent.</summary>
    public bool IsReady => Hero?.IsReady == true;

    /// <summary>He offers several things, and will do one of them.</summary>
    public bool HasChoice => IsReady && GetActions.Count > 1;

    /// <summary>The player has seen him rise.</summary>
    public bool HasNewLevel => GetLevel > LevelBefore;

    /// <summary>The level that the player knew him with, counted from 1.</summary>
    public int LevelBefore { get; private set; }

    /// <summary>Others may have something to do, when he has not.</summary>
    public bool DoOthersWait => !IsReady && WaitingHero is not null;

    /// <summary>Who that is.</summary>
    public string NameOfWaiting => GameHelper.NameOf(WaitingHero?.Record.Name);

    /// <summary>However long they rest, no hero has work while purse or projects are too full for what he would bring.</summary>
    public bool IsRoomMissing => !IsReady && !Sim.HasWorkForHeroes();

    /// <summary>All heroes rest, and the player can be told how long.</summary>
    public bool DoAllRest => !IsReady && !DoOthersWait && !IsRoomMissing && Sim.UntilNextOffer > TimeSpan.Zero;

    [Observe(ObserveFrequency.Second)]
    public string RestLeft => GameHelper.LocalizedDuration(TimeSpan.FromMinutes(Math.Max(1, Math.Ceiling((Sim.UntilNextOffer ?? default).TotalMinutes))), 2);

    public IReadOnlyList<string> GetActions => Hero?.CurrentActions ?? [];

    private static CitySim Sim => ModelRoot.Instance.CitySim;

    private static Citizen? WaitingHero => Sim.Heroes.FirstOrDefault(static h => h.IsReady);

    public void Initialize(CitizenInspectController newController, Citizen hero)
    {
        (controller, Hero, LevelBefore) = (newController, hero, hero.CurrentLevel + 1);
        SetupObservableProperties();
        base.Initialize(null, null);
        xpProgress = ShareOf(hero.Data.PrevViewedXp);
        NotifyAllPropertiesChanged();
    }

    /// <summary>Sends him. Where the streets to such work are gone, he says so, and goes on offering it.</summary>
    public void Execute(ProtoCitizenAction action)
    {
        if (Sim.GetCitizenActionTarget(Hero!, action) is not null)
        {
            Sim.ExecuteCitizenAction(Hero!, action);
        }
        else if (Hero!.View is CitizenViewModel { SceneObject: var hero })
        {
            GameboardModel.Instance.SpawnCityFlyoff?.Invoke(hero, NoWay.Key, 0);
        }

        Close();
    }

    public void Close() => controller?.Close();

    /// <summary>Looks at the one who has time instead.</summary>
    public void MeetWaiting() => controller?.GoOnTo(WaitingHero?.View as CitizenViewModel);

    /// <summary>Once the panel is seen. Cards are seen at once; a new level is celebrated when he has nothing to offer: work comes first.</summary>
    protected override void OnStart()
    {
        if (Hero is { } hero && (!hero.IsReady || hero.Data.Level == hero.CurrentLevel))
        {
            StartRoutine(ShowProgress());
        }
    }

    private float ShareOf(int xp) => Hero is not { IsMaxLevel: false } hero ? 1 : Math.Clamp(xp / (float)Math.Max(1, hero.Record.LevelExAmount), 0, 1);

    /// <summary>What he has learnt since the player last looked.</summary>
    private IEnumerator ShowProgress()
    {
        var hero = Hero!;
        if (hero.CanLevelUp || hero.Data.Xp != hero.Data.PrevViewedXp)
        {
            yield return Wait.Seconds(LookSeconds);
        }

        if (hero.CanLevelUp)
        {
            yield return StartRoutine(Fill(1));
            hero.UpgradeLevel();

            // Right away: the player may close the panel before the cheering ends.
            Sim.MarkAsSeen(hero);
            NotifyAllPropertiesChanged();
            yield return Wait.Seconds(CheerSeconds);
            GetXpProgress = ShareOf(0);
        }

        yield return StartRoutine(Fill(ShareOf(hero.Data.Xp)));
        Sim.MarkAsSeen(hero);
    }

    private IEnumerator Fill(float target)
    {
        float seconds = ModelRoot.Instance.ProtoDB.GetSetting(Settings.HeroXpAnimationTime);
        for (var (start, time) = (GetXpProgress, 0f); GetXpProgress < target; time += Clock.Delta)
        {
            GetXpProgress = float.Lerp(start, target, seconds > 0 ? Math.Min(time / seconds, 1) : 1);
            yield return null;
        }
    }
}
