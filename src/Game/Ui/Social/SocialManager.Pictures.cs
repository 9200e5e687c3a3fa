using System.Collections;
using System.Numerics;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

// Pictures of the player and of the friends who play.
public sealed partial class SocialManager
{
    private bool areSpritesReady;
    private bool isBuilding;
    private int loaded;

    /// <summary>Another picture is there.</summary>
    public event Action<Pid>? OnPictureLoaded;

    /// <summary>All are there that can be had.</summary>
    public event Action? FriendSpritesReadyHandler;

    /// <summary>By player id.</summary>
    public Dictionary<string, Sprite> PictureSprites { get; } = [];

    /// <summary>Once, as soon as it is known who they are.</summary>
    public void BuildFriendSprites()
    {
        if (!areSpritesReady && !isBuilding && facebookWrapper is { IsLoggedIn: true, IsPictureURLLoaded: true } && FriendsUpdated)
        {
            isBuilding = true;
            GameComponent.Instance.StartRoutine(SetupFriendSprites());
        }
    }

    private IEnumerator SetupFriendSprites()
    {
        var players = AppUserFriends;
        loaded = 0;
        Load(PictureURL, LocalPlayerInfo.Instance.Pid.Value);
        foreach (var friend in players.Values)
        {
            Load(friend.Picture, friend.Pid);
            yield return null;
        }

        // The player's own comes on top.
        while (loaded <= players.Count)
        {
            yield return null;
        }

        (areSpritesReady, isBuilding) = (true, false);
        FriendSpritesReadyHandler?.Invoke();
    }

    private void Load(string? url, Pid player)
    {
        var handle = KvSocialPictureCache.Handle.GetHandle(url, Friend.PictureSize(Friend.PictureType.Small));
        if (handle is null)
        {
            loaded++;
            return;
        }

        handle.LoadTexture(() =>
        {
            loaded++;
            if (!isDisposed && handle.Texture is { } picture)
            {
                PictureSprites[player.ToString()] = new Sprite(picture, pivot: Vector2.Zero);
                OnPictureLoaded?.Invoke(player);
            }
        });
    }
}
