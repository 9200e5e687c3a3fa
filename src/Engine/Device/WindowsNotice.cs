using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Spirefold.Engine;

/// <summary>A note of the Windows shell. It belongs to a sign beside the clock, which goes when the note has been seen.</summary>
[SupportedOSPlatform("windows")]
internal static class WindowsNotice
{
    private const uint Add = 0;
    private const uint Delete = 2;

    /// <summary>The sign has a picture, a name and a note.</summary>
    private const uint HasIconTipAndInfo = 0x02 | 0x04 | 0x10;

    /// <summary>The note shows the sign's own picture.</summary>
    private const uint UserIcon = 4;

    /// <summary>By this number the shell knows a program's own picture, and its picture for programs without one.</summary>
    private const nint ApplicationIcon = 32512;

    private static readonly TimeSpan Shown = TimeSpan.FromSeconds(30);

    private static uint last;

    /// <summary>False when there is no shell, or no window that the sign could belong to.</summary>
    public static bool Show(string title, string text)
    {
        using var program = System.Diagnostics.Process.GetCurrentProcess();
        var icon = LoadIcon(GetModuleHandle(null), ApplicationIcon);
        var sign = new Sign
        {
            Size = Marshal.SizeOf<Sign>(),
            Window = program.MainWindowHandle,
            Id = Interlocked.Increment(ref last),
            Flags = HasIconTipAndInfo,
            Icon = icon != 0 ? icon : LoadIcon(0, ApplicationIcon),
            Tip = title,
            Info = text,
            InfoTitle = title,
            InfoFlags = UserIcon,
        };
        if (!ShellNotifyIcon(Add, ref sign))
        {
            return false;
        }

        _ = Task.Delay(Shown).ContinueWith(_ => ShellNotifyIcon(Delete, ref sign), TaskScheduler.Default);
        return true;
    }

    [DllImport("shell32", EntryPoint = "Shell_NotifyIconW", CharSet = CharSet.Unicode)]
    private static extern bool ShellNotifyIcon(uint message, ref Sign sign);

    [DllImport("user32", EntryPoint = "LoadIconW")]
    private static extern nint LoadIcon(nint module, nint name);

    [DllImport("kernel32", EntryPoint = "GetModuleHandleW", CharSet = CharSet.Unicode)]
    private static extern nint GetModuleHandle(string? name);

    /// <summary>NOTIFYICONDATAW. Longer texts are cut.</summary>
    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    private struct Sign
    {
        public int Size;
        public nint Window;
        public uint Id;
        public uint Flags;
        public uint CallbackMessage;
        public nint Icon;

        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 128)]
        public string Tip;

        public uint State;
        public uint StateMask;

        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 256)]
        public string Info;

        public uint Timeout;

        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 64)]
        public string InfoTitle;

        public uint InfoFlags;
        public Guid Item;
        public nint BalloonIcon;
    }
}
