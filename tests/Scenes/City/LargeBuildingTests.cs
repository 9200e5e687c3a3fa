namespace Spirefold.Scenes;

/// <summary>A town of four weeks has a stadium.</summary>
public sealed class LargeBuildingTests() : TownTests(PlayedCity.Week4)
{
    [Fact]
    public void WhatStepsAside_ComesBackWhole()
    {
        var plan = BuildModeModel.Instance;
        var large = new TileCoordinates(Game.GameboardModel.Buildings.First(static i =>
            ProtoBuilding.Find(Game.ProtoDB, Game.GameboardModel.Get(i)!.Id) is { ConstructionData.X: > 1 }));
        plan.Erase(large, doVfx: false);
        Assert.True(plan.AnyPlanningChanges());
        plan.Revert(large, doVfx: false);
        Assert.False(plan.AnyPlanningChanges());
    }
}
