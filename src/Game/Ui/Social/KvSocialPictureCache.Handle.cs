using Quarn.Core.Net;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class KvSocialPictureCache
{
    /// <summary>One picture in one size.</summary>
    public sealed class Handle
    {
        private readonly List<Action> pendingCallbacks = [];
        private bool loadStarted;
        private bool loadComplete;

        private Handle(string url, int size) => (Url, Filename) = (url, UrlToFullPath(url, size));

        public string Url { get; }

        public string Filename { get; }

        /// <summary>Null until it is loaded, and when there is none.</summary>
        public Texture? Texture { get; private set; }

        /// <summary>Null without an address.</summary>
        public static Handle? GetHandle(string? url, int size)
        {
            if (string.IsNullOrEmpty(url))
            {
                return null;
            }

            var (holder, path) = (HandleHolderForSize(size), UrlToFullPath(url, size));
            if (holder.PersistentHandles.FindLast(h => h.Filename == path) is { } kept)
            {
                return kept;
            }

            var handle = holder.Handles.FindLast(h => h.Filename == path);
            holder.Handles.Remove(handle!);
            holder.Handles.Add(handle ??= new Handle(url, size));

            // The new one stays in any case.
            var surplus = Math.Min(holder.Handles.Count + holder.PersistentHandles.Count - holder.MaxResidentCount, holder.Handles.Count - 1);
            if (surplus > 0)
            {
                holder.Handles.GetRange(0, surplus).ForEach(static h => h.Texture?.Destroy());
                holder.Handles.RemoveRange(0, surplus);
            }

            return handle;
        }

        /// <summary>Keeps a picture that is there already.</summary>
        public static void Cache(string? url, Texture texture, int size)
        {
            var kept = HandleHolderForSize(size).PersistentHandles;
            if (!string.IsNullOrEmpty(url) && kept.Count < kImagesToKeepInMemory && !kept.Exists(h => h.Filename == UrlToFullPath(url, texture.Width)))
            {
                kept.Add(new Handle(url, texture.Width) { Texture = texture, loadStarted = true, loadComplete = true });
            }
        }

        /// <summary>From its file, or else from the network. Who asks meanwhile waits for the same answer; after a failure the next one tries again.</summary>
        public void LoadTexture(Action? callback)
        {
            if (loadComplete)
            {
                callback?.Invoke();
                return;
            }

            if (callback is not null)
            {
                pendingCallbacks.Add(callback);
            }

            if (!loadStarted)
            {
                loadStarted = true;
                Load().LogExceptions();
            }
        }

        private async Task Load()
        {
            try
            {
                Texture ??= ReadFile() ?? await Download();
            }
            finally
            {
                loadStarted = loadComplete = Texture is not null;
                Action[] waiting = [.. pendingCallbacks];
                pendingCallbacks.Clear();
                Array.ForEach(waiting, static callback => callback());
            }
        }

        private Texture? ReadFile()
        {
            try
            {
                return File.Exists(Filename) ? PictureFile.Decode(File.ReadAllBytes(Filename), Url) : null;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        }

        private async Task<Texture?> Download()
        {
            if (Url.StartsWith('/') || ClientPackages.Instance.WebClient.CreateRequest(WebMethod.Get, Url, null) is not { } request)
            {
                return null;
            }

            using (request)
            {
                var result = await request.Send();
                if (!result.IsSuccessful || result.Response?.Bytes is not { Length: > 2 } bytes || PictureFile.Decode(bytes, Url) is not { } picture)
                {
                    return null;
                }

                Save(bytes);
                return picture;
            }
        }

        private void Save(byte[] bytes)
        {
            try
            {
                File.WriteAllBytes(Filename, bytes);
                Instance.files.Add(new FileInfo(Filename));
                Instance.PurgeUnwantedFiles();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // It is in memory.
            }
        }
    }
}
