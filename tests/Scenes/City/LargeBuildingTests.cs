/*
 * Erases a building of several tiles in build mode and reverts it, after which no planned change
 * may remain.
 */
namespace Spirefold.Scenes;

/// <summary>A town of four weeks has a stadium.</summary>
public sealed class LargeBuildingTests() : TownTests(PlayedCity.Week4)
{
    [Fact]
    public void WhatStepsAsideComesBackWhole()
    {
        var plan = BuildModeModel.Instance;
        // Offset O picks one tile per building; First throws if none is large.
        var large = new TileCoordinates(Game.GameboardModel.Data!.First(static t => t.Value.Offset == TileReference.O && !GameboardHelper.GetFootprint(t.Value).IsSingleTile).Key);
        plan.Erase(large, doVfx: false);
        Assert.True(plan.AnyPlanningChanges());
        plan.Revert(large, doVfx: false);
        Assert.False(plan.AnyPlanningChanges());
    }
}
