using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zor.Engine;

/// <summary>The few calls of the window library that MonoGame keeps to itself. It is the same copy of the library.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";
    const uint Video = 0x20;
    const uint TextInputEvent = 0x303;
    const uint ErrorBox = 0x10;
    const int TitleHeight = 32;

    static bool _composition;

    static readonly (string Word, int Vendor)[] Makers =
        [("NVIDIA", 0x10DE), ("AMD", 0x1002), ("ATI ", 0x1002), ("Intel", 0x8086), ("Apple", 0x106B), ("Microsoft", 0x1414)];

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Resolve);

    /// <summary>True while the host's window is open.</summary>
    public static bool Open { get; set; }

    public static string Clipboard
    {
        get
        {
            var text = SDL_GetClipboardText();
            var copy = Text(text);
            SDL_free(text);
            return copy;
        }
        set => _ = SDL_SetClipboardText(value);
    }

    /// <summary>False when there is no display to open a window on.</summary>
    public static bool Start()
    {
        SDL_SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        SDL_SetHint("SDL_IME_SHOW_UI", "1");
        // Whoever plays in two windows means the button that the click falls on.
        SDL_SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        // A sentence that is still composed would come in pieces of 31 bytes, each in place of the one before.
        SDL_SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        if (SDL_InitSubSystem(Video) != 0) return false;
        // Without a display the library may fall back on a window that nobody sees; only who asks for it gets that.
        var driver = Text(SDL_GetCurrentVideoDriver());
        if (driver == "x11") OutliveRefusals();
        return driver is not ("offscreen" or "dummy") || Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") == driver;
    }

    /// <summary>
    /// By default the X library ends a program that the display refuses something, as it does when our window asks for the keyboard in
    /// the moment in which a window manager frames it.
    /// </summary>
    static void OutliveRefusals()
    {
        if (!NativeLibrary.TryLoad("libX11.so.6", out var x) || !NativeLibrary.TryGetExport(x, "XSetErrorHandler", out var set)) return;
        ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void*, byte*, int>, void*>)set)(&NoteRefusal);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int NoteRefusal(void* display, byte* error)
    {
        Log.WarnOfMany($"The display refuses request {error[33]}: error {error[32]}");
        return 0;
    }

    /// <summary>
    /// The key of the present event was never pressed. On Windows each letter that a program writes comes with such a key, whose place on the keyboard
    /// is a piece of the letter's number.
    /// </summary>
    public static bool KeyIsFalse { get; private set; }

    /// <summary>Calls back for each event of the system, in order, on the main thread.</summary>
    public static void Watch(delegate* unmanaged[Cdecl]<void*, byte*, int> callback)
    {
        SDL_AddEventWatch(callback, null);
        if (OperatingSystem.IsWindows()) SDL_SetWindowsMessageHook(&Note, null);
    }

    public static void Unwatch(delegate* unmanaged[Cdecl]<void*, byte*, int> callback) => SDL_DelEventWatch(callback, null);

    /// <summary>How many frames of the display each picture stays at least.</summary>
    public static void SetSwapInterval(int frames) => _ = SDL_GL_SetSwapInterval(frames);

    /// <summary>
    /// Input methods compose only while text is edited. Characters keep arriving, since some methods hide the keys behind them from
    /// the hotkeys; on Linux see <see cref="ListenForCharacter"/>.
    /// </summary>
    public static void SetComposition(bool on)
    {
        _composition = on;
        if (on) SDL_StartTextInput();
        else SDL_StopTextInput();
        if (!OperatingSystem.IsLinux()) _ = SDL_EventState(TextInputEvent, 1);
    }

    /// <summary>
    /// On Linux whoever listens to characters gives all keys to the input method, which is asked before we hear of a key. So while
    /// nothing is composed, we listen from a key that has come to us until its character.
    /// </summary>
    public static void ListenForCharacter(bool on)
    {
        if (OperatingSystem.IsLinux() && !_composition) _ = SDL_EventState(TextInputEvent, on ? 1 : 0);
    }

    /// <summary>Where the input method shows its list of candidates.</summary>
    public static void SetCompositionArea(Rect area)
    {
        var rect = stackalloc int[] { (int)area.X, (int)area.Y, (int)area.Width, (int)area.Height };
        SDL_SetTextInputRect(rect);
    }

    /// <summary>Fingers on a touchpad move the mouse; they don't touch the screen.</summary>
    public static bool IsTouchpad(long device) => SDL_GetTouchDeviceType(device) > 0;

    public static void SetMinimumSize(nint window, int width, int height) => SDL_SetWindowMinimumSize(window, width, height);

    public static bool IsMinimized(nint window) => (SDL_GetWindowFlags(window) & 0x40) != 0;

    /// <summary>The name of the graphics device and the PCI number of its maker, 0 when unknown.</summary>
    public static (string Name, int Vendor) Renderer()
    {
        var read = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        if (read == null) return ("", 0);
        string maker = Text(read(0x1F00)), name = Text(read(0x1F01));
        foreach (var (word, vendor) in Makers)
            if (maker.Contains(word, StringComparison.OrdinalIgnoreCase)) return (name, vendor);
        return (name, 0);
    }

    /// <summary>The longest side of a texture that the graphics card takes; 0 when unknown.</summary>
    public static int LongestTexture()
    {
        var side = 0;
        var read = (delegate* unmanaged<uint, int*, void>)SDL_GL_GetProcAddress("glGetIntegerv");
        if (read != null) read(0x0D33, &side);
        return side;
    }

    /// <param name="topDown">Rows as textures take them; the library copies them.</param>
    public static void SetIcon(nint window, int width, int height, uint[] topDown)
    {
        fixed (uint* rows = topDown)
        {
            var surface = SDL_CreateRGBSurfaceFrom(rows, width, height, 32, width * 4, 0xFF, 0xFF00, 0xFF0000, 0xFF000000);
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }

    public static void KeepAwake() => SDL_DisableScreenSaver();

    /// <summary>Pictures a second of the display that shows the window; 60 when unknown.</summary>
    public static int RefreshRate(nint window)
    {
        var mode = stackalloc int[6]; // format, width, height, rate, driver data
        var display = SDL_GetWindowDisplayIndex(window);
        return display >= 0 && SDL_GetCurrentDisplayMode(display, mode) == 0 && mode[3] > 0 ? mode[3] : 60;
    }

    /// <summary>How much denser than 96 dots an inch the main display is.</summary>
    public static float Density()
    {
        float across, along, down;
        return OperatingSystem.IsWindows() && SDL_GetDisplayDPI(0, &across, &along, &down) == 0 ? Math.Clamp(across / 96, 1, 4) : 1;
    }

    /// <summary>The largest picture of a window on the main display that the system's own bars and the window's title leave whole.</summary>
    public static (int Width, int Height) Room(float density)
    {
        var area = stackalloc int[4]; // x, y, width, height
        return SDL_GetDisplayUsableBounds(0, area) == 0 ? (area[2], area[3] - (int)(TitleHeight * density)) : (int.MaxValue, int.MaxValue);
    }

    /// <summary>
    /// Puts a window with its title into the middle of that room. The library takes the middle of the whole display for the
    /// picture alone, and only Windows leaves a title above the screen's edge.
    /// </summary>
    public static void Center(nint window)
    {
        int top, left, bottom, right, width, height;
        var area = stackalloc int[4];
        if (!OperatingSystem.IsWindows() || SDL_GetDisplayUsableBounds(0, area) != 0 || SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) != 0) return;
        SDL_GetWindowSize(window, &width, &height);
        SDL_SetWindowPosition(window, area[0] + (area[2] - width) / 2, area[1] + top + Math.Max(0, area[3] - top - bottom - height) / 2);
    }

    /// <summary>A box of the system's own, which needs no window. Waits until it is closed.</summary>
    public static void Alert(string title, string text)
        => _ = SDL_ShowSimpleMessageBox(ErrorBox, title, OperatingSystem.IsLinux() ? WithoutMarks(text) : text, 0);

    /// <summary>The library's own box on Linux writes with a font of few letters, and Vietnamese can be read without its marks.</summary>
    static string WithoutMarks(string text)
        => string.Concat(text.Normalize(NormalizationForm.FormD).Where(letter => char.GetUnicodeCategory(letter) != UnicodeCategory.NonSpacingMark))
            .Replace('đ', 'd').Replace('Đ', 'D');

    public static string Text(byte* text) => Marshal.PtrToStringUTF8((nint)text) ?? "";

    /// <summary>A text that belongs to whoever hears of it.</summary>
    public static string TakeText(ref byte* text)
    {
        var copy = Text(text);
        SDL_free(text);
        text = null;
        return copy;
    }

    /// <summary>Hears each message of Windows before it becomes an event.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Note(void* data, void* window, uint message, ulong key, long details) => KeyIsFalse = message is >= 0x100 and <= 0x105 && key == 0xE7;

    static nint Resolve(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library) return 0;
        var file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }

    [LibraryImport(Library)] private static partial int SDL_InitSubSystem(uint flags);
    [LibraryImport(Library)] private static partial byte* SDL_GetCurrentVideoDriver();
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_SetHint(string name, string value);
    [LibraryImport(Library)] private static partial void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> filter, void* data);
    [LibraryImport(Library)] private static partial void SDL_DelEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> filter, void* data);
    [LibraryImport(Library)] private static partial void SDL_SetWindowsMessageHook(delegate* unmanaged[Cdecl]<void*, void*, uint, ulong, long, void> hook, void* data);
    [LibraryImport(Library)] private static partial byte SDL_EventState(uint type, int state);
    [LibraryImport(Library)] private static partial void SDL_StartTextInput();
    [LibraryImport(Library)] private static partial void SDL_StopTextInput();
    [LibraryImport(Library)] private static partial void SDL_SetTextInputRect(int* rect);
    [LibraryImport(Library)] private static partial int SDL_GetTouchDeviceType(long device);
    [LibraryImport(Library)] private static partial byte* SDL_GetClipboardText();
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_SetClipboardText(string text);
    [LibraryImport(Library)] private static partial void SDL_free(void* memory);
    [LibraryImport(Library)] private static partial nint SDL_CreateRGBSurfaceFrom(uint* pixels, int width, int height, int depth, int pitch, uint red, uint green, uint blue, uint alpha);
    [LibraryImport(Library)] private static partial void SDL_SetWindowIcon(nint window, nint surface);
    [LibraryImport(Library)] private static partial void SDL_FreeSurface(nint surface);
    [LibraryImport(Library)] private static partial void SDL_DisableScreenSaver();
    [LibraryImport(Library)] private static partial void SDL_SetWindowMinimumSize(nint window, int width, int height);
    [LibraryImport(Library)] private static partial int SDL_GetWindowBordersSize(nint window, int* top, int* left, int* bottom, int* right);
    [LibraryImport(Library)] private static partial void SDL_GetWindowSize(nint window, int* width, int* height);
    [LibraryImport(Library)] private static partial void SDL_SetWindowPosition(nint window, int x, int y);
    [LibraryImport(Library)] private static partial uint SDL_GetWindowFlags(nint window);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint SDL_GL_GetProcAddress(string name);
    [LibraryImport(Library)] private static partial int SDL_GL_SetSwapInterval(int frames);
    [LibraryImport(Library)] private static partial int SDL_GetWindowDisplayIndex(nint window);
    [LibraryImport(Library)] private static partial int SDL_GetCurrentDisplayMode(int display, int* mode);
    [LibraryImport(Library)] private static partial int SDL_GetDisplayUsableBounds(int display, int* area);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)] private static partial int SDL_ShowSimpleMessageBox(uint flags, string title, string message, nint window);
    [LibraryImport(Library)] private static partial int SDL_GetDisplayDPI(int display, float* diagonal, float* across, float* down);
}
