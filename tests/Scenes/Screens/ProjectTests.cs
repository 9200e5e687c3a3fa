using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold.Scenes;

/// <summary>Projects through the player's hands, in a town of some days.</summary>
public sealed class ProjectTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-projects-");
    private readonly HeadlessHost host;

    public ProjectTests()
    {
        PlayedCity.PutInto(folder.FullName, PlayedCity.Day4);
        host = new HeadlessHost(dataFolder: folder.FullName);
        PlayedGame.Begin(() => host.Step());
        host.StepSeconds(1);
        while (PlayedGame.Top is ModalController greeting)
        {
            greeting.Close();
            host.StepSeconds(0.5);
        }
    }

    private static ModelRoot Game => ModelRoot.Instance;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void ACompletedProjectIsCelebrated_AndItsBuildingsWaitInTheStorage()
    {
        var schedule = Projects.Schedules.First();
        var state = Game.ProjectMonitoringSystem.GetProgress(schedule.id)!;
        Earn(schedule.Currency!, state.Project!.Points - state.Current);
        Assert.Equal(ProjectScheduleState.COMPLETE, state.State);
        var (completed, stored) = (state.Project, Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount());

        host.Player.Tap(RoadHands.Find($"Project{schedule.Currency}"));
        host.StepSeconds(1);
        Assert.Equal(schedule.id, Assert.IsType<EnhancementDialogController>(ToDoList.Controller).CurrentFocus);

        host.Player.Tap(RoadHands.Find("CompleteProject"));
        host.StepSeconds(1.5);
        Assert.Equal(completed, Assert.IsType<ProjectCompleteDialogController>(ToDoList.Controller).ProtoData);
        var gifts = completed.RewardGrants!.Where(static g => g.GrantType == ProtoGrantItemType.Building).Sum(static g => g.Amount);
        Assert.Equal(stored + gifts, Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount());
        Assert.NotEqual(completed, state.Project);
        Assert.Equal(0, state.Current);

        UIContext.Instance.DialogRoot1!.GetBelow<ProjectCompleteViewModel>()!.OnButtonPressed();
        host.StepSeconds(1);
        Assert.IsType<MergeController>(ToDoList.Controller);
    }

    [Fact]
    public void EachCardLeadsToItsPage_AndATouchOfTheCityClosesIt()
    {
        foreach (var schedule in Projects.Schedules)
        {
            host.Player.Tap(RoadHands.Find($"Project{schedule.Currency}"));
            host.StepSeconds(1);
            Assert.Equal(schedule.id, (ToDoList.Controller as EnhancementDialogController)?.CurrentFocus);
        }

        host.Player.Tap(new Vector2(Screen.Width * 0.75f, Screen.Height * 0.5f));
        host.StepSeconds(1);
        Assert.Null(ToDoList.Controller);
        Assert.True(HUDTween.Showing("RoadButton"));
    }

    private void Earn(string currencyId, int amount)
    {
        var (board, now) = (Game.GameboardModel, Game.TimeContext.UtcNow);
        var house = new TileCoordinates(board.Buildings.First());
        host.Run(() => Game.TransactionProcessor.CommitAsync(new BankTapToCollectCurrency(
            board.CityId.Value,
            BankTapToCollectCurrency.CollectReason.NORMAL,
            [new ModifyTapToCollectBankAction { Coord = house, Payload = [new CurrencyPair { Id = currencyId, Amount = amount }] }],
            now)));
        host.Run(() => Game.TransactionProcessor.CommitAsync(new CollectTapToCollectCurrency(board.CityId.Value, house, now)));
        host.StepSeconds(0.5);
    }
}
