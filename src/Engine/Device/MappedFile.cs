using System.Buffers;
using System.IO.MemoryMappedFiles;
using Microsoft.Win32.SafeHandles;

namespace Spirefold.Engine;

/// <summary>A file as memory: what is never read takes none. It stays open while a part of it is held.</summary>
internal sealed unsafe class MappedFile : MemoryManager<byte>
{
    private readonly SafeMemoryMappedViewHandle view;
    private readonly int length;

    /// <param name="file">May be closed afterwards. It must not be empty.</param>
    public MappedFile(FileStream file)
    {
        length = checked((int)file.Length);
        using var mapping = MemoryMappedFile.CreateFromFile(file, null, 0, MemoryMappedFileAccess.Read, HandleInheritability.None, leaveOpen: true);
        view = mapping.CreateViewAccessor(0, length, MemoryMappedFileAccess.Read).SafeMemoryMappedViewHandle;
    }

    public override Span<byte> GetSpan() => new((void*)view.DangerousGetHandle(), length);

    public override MemoryHandle Pin(int elementIndex = 0) => new((byte*)view.DangerousGetHandle() + elementIndex, pinnable: this);

    public override void Unpin()
    {
    }

    protected override void Dispose(bool disposing) => view.Dispose();
}
