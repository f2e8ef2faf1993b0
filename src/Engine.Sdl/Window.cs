using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Saltmere.Engine.Sdl.Drawing;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>The game's window: shows frames, hands on what the player does, and keeps the pace.</summary>
public sealed unsafe class Window : IDisposable
{
    private const string Libraries = "sudo apt install libegl1 libgl1 libgl1-mesa-dri";
    private const string DisplayLibraries =
        "sudo apt install libx11-6 libxext6 libxcursor1 libxi6 libxrandr2 libxkbcommon0";

    /// <summary>What OpenGL answers once the graphics card was reset.</summary>
    private const GLEnum ContextLost = (GLEnum)0x0507;

    private readonly World world;
    private readonly string title;
    private readonly int? samples;
    private readonly SoundOutput? sound;

    /// <summary>Only of a window whose size nobody has named.</summary>
    private readonly WindowPlace? place;
    private readonly FrameData frame = new();
    private readonly DetailKeeper detail;
    private readonly HashSet<GLEnum> reported = [];
    private readonly PosixSignalRegistration[] signals;
    private SDL_Window* window;
    private SDL_GLContextState* context;
    private GL gl = null!;
    private FrameDrawer drawer = null!;
    private WindowEvents events = null!;
    private Sprite? icon;
    private ulong nextFrame;
    private readonly bool isHidden;
    private bool isOffscreen;
    private bool isOpened;

    /// <param name="width">In pixels, like the height; 0 takes what suits the display.</param>
    /// <param name="samples">Samples a pixel, to smooth edges; null takes 4 where there is a graphics card.</param>
    /// <param name="hidden">Draws without a display, for pictures and tests.</param>
    /// <exception cref="WindowException">There is no display, or a system library is missing.</exception>
    public Window(
        World world,
        string title,
        int width = 0,
        int height = 0,
        int? samples = null,
        bool hidden = false
    )
    {
        this.world = world;
        this.title = title;
        this.samples = samples;
        detail = new DetailKeeper(world.Drawing);
        isHidden = hidden;
        // Also where the session names its own driver, whose scale would change the picture's size.
        if (hidden && OperatingSystem.IsLinux())
            SDL_SetHintWithPriority(
                SDL_HINT_VIDEO_DRIVER,
                "offscreen",
                SDL_HintPriority.SDL_HINT_OVERRIDE
            );
        Try(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), NoDisplay);
        if (width <= 0 || height <= 0)
        {
            (width, height) = WindowSize.Find(hidden);
            place = hidden ? null : WindowPlace.Load();
        }
        Open(width, height);
        // Where nobody sees the window, nobody listens either.
        if (!hidden)
            sound = new SoundOutput(world.Sounds);
        DeviceFacts.Provide(window, gl);
        signals =
        [
            PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitFirst),
            PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitFirst),
            // The terminal that it was started from has closed.
            PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitFirst),
        ];
        Screen.Resize = (wide, high, isFull) =>
        {
            SDL_SetWindowSize(window, wide, high);
            SDL_SetWindowFullscreen(window, isFull);
        };
        Screen.Fill = isFull => SDL_SetWindowFullscreen(window, isFull);
    }

    /// <summary>How long the last frame took, without the pause after it.</summary>
    public TimeSpan FrameTime { get; private set; }

    /// <summary>Whether a slow machine draws the world in less detail rather than fewer frames.</summary>
    public bool KeepsPace { get; init; }

    /// <summary>The name of what draws.</summary>
    public string Graphics { get; private set; } = "";

    public Vector2 PixelSize
    {
        get
        {
            int width,
                height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new Vector2(Math.Max(1, width), Math.Max(1, height));
        }
    }

    private static string NoDisplay =>
        !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is null or ""
            && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null or ""
            ? "There is no display to open a window on"
            : $"The display can't be reached. Are these installed? {DisplayLibraries}";

    /// <summary>What may help where OpenGL 3.3 is missing.</summary>
    private static string GraphicsHelp =>
        OperatingSystem.IsLinux()
            ? $"Are these installed? {Libraries}"
            : "A newer driver for the graphics card may help; remote desktops often have none.";

    private bool IsSoftware => Graphics.Contains("llvmpipe") || Graphics.Contains("softpipe");

    private bool IsVisible =>
        isHidden
        || !isOpened
        || (
            SDL_GetWindowFlags(window)
            & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN)
        ) == 0;

    /// <summary>Tells the player something while there is no window, and waits until it is read.</summary>
    public static void Tell(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Gets the usual shaders ready, so that none of them holds up a frame.</summary>
    public void Prepare()
    {
        if (KeepsPace && IsSoftware)
            detail.BeginLow();
        var first = FirstUse.Make(PixelSize);
        for (var i = 0; i < FirstUse.Times; i++)
            drawer.Draw(first);
    }

    /// <summary>Runs one frame: events, the world's step, drawing, and a pause to the next one's time.</summary>
    public void RunFrame()
    {
        var begin = Stopwatch.GetTimestamp();
        events.Take();
        place?.Note(window);
        // Who puts the game away wants quiet, and on a phone would have it.
        world.Sounds.IsHeard = IsVisible;
        world.Drawing.Resize(PixelSize);
        var scene = world.Scenes.Active;
        // Steps, listeners and renderers are guarded one by one; whatever else fails costs a frame, not the game.
        Guarded.Run(static world => world.Step(), world, "Frame");
        // Making a scene takes long, and so does its first picture: that one waits for the next frame.
        if (!isOpened || scene == world.Scenes.Active)
        {
            Guarded.Run(static window => window.world.Drawing.Draw(window.frame), this, "Drawing");
            if (IsVisible)
                Show();
        }
        else
            DriverMemory.Return();
        world.EndFrame();
        FrameTime = Stopwatch.GetElapsedTime(begin);
        if (KeepsPace)
            detail.Note(FrameTime);
        Pace();
    }

    /// <summary>What the window shows, as rows of four bytes a pixel.</summary>
    public (int Width, int Height, byte[] Pixels) Shoot() =>
        ((int)frame.ScreenSize.X, (int)frame.ScreenSize.Y, drawer.Read(frame));

    /// <summary>The picture that stands for the window in title bars and lists of programs.</summary>
    public void SetIcon(Sprite sprite)
    {
        icon = sprite;
        var texture = sprite.Texture;
        fixed (byte* pixels = texture.Pixels)
        {
            if (pixels == null)
                return;
            var first = pixels + ((int)sprite.Y * texture.Width + (int)sprite.X) * 4;
            var icon = SDL_CreateSurfaceFrom(
                (int)sprite.Width,
                (int)sprite.Height,
                SDL_PIXELFORMAT_RGBA32,
                (nint)first,
                texture.Width * 4
            );
            SDL_SetWindowIcon(window, icon);
            SDL_DestroySurface(icon);
        }
    }

    /// <summary>Opens the window anew and brings everything back to the GPU, which has lost it.</summary>
    public void Reopen()
    {
        int width,
            height;
        SDL_GetWindowSize(window, &width, &height);
        var isFull = SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        Close();
        Open(Math.Max(1, width), Math.Max(1, height));
        SDL_SetWindowFullscreen(window, isFull);
        if (icon != null)
            SetIcon(icon);
    }

    public void Dispose()
    {
        foreach (var signal in signals)
            signal.Dispose();
        sound?.Dispose();
        Close();
        SDL_Quit();
    }

    private static void Try(bool worked, string otherwise)
    {
        if (!worked)
            throw new WindowException($"{otherwise} ({SDL_GetError()})");
    }

    /// <summary>Not every driver can say that the graphics card was reset.</summary>
    private static SDL_GLContextState* MakeContext(SDL_Window* window, bool tellsOfResets)
    {
        SDL_GL_SetAttribute(
            SDL_GLAttr.SDL_GL_CONTEXT_FLAGS,
            tellsOfResets ? (int)SDL_GL_CONTEXT_ROBUST_ACCESS_FLAG : 0
        );
        SDL_GL_SetAttribute(
            SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION,
            tellsOfResets ? (int)SDL_GL_CONTEXT_RESET_LOSE_CONTEXT : 0
        );
        return SDL_GL_CreateContext(window);
    }

    private void Open(int width, int height)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        const SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
            | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        window = SDL_CreateWindow(title, width, height, flags);
        Try(window != null, $"The window can't be opened. {GraphicsHelp}");
        WindowSize.Limit(window, width, height);
        place?.Give(window);
        XErrors.Watch(window);
        context = MakeContext(window, tellsOfResets: true);
        if (context == null)
            context = MakeContext(window, tellsOfResets: false);
        Try(context != null, $"OpenGL 3.3 isn't available. {GraphicsHelp}");
        isOffscreen = isHidden || SDL_GetCurrentVideoDriver() == "offscreen";
        // The pace is the loop's own, whatever the display's.
        SDL_GL_SetSwapInterval(0);
        gl = GL.GetApi(name => (nint)SDL_GL_GetProcAddress(name));
        Graphics = gl.GetStringS(StringName.Renderer) ?? "";
        drawer = new FrameDrawer(gl, samples ?? (IsSoftware ? 0 : 4));
        events = new WindowEvents(world, window);
        world.Drawing.Resize(PixelSize);
    }

    /// <summary>Lets the game end in order when the system or a terminal asks for its end; a second time counts at once.</summary>
    private void QuitFirst(PosixSignalContext signal)
    {
        // Before its first picture there is no loop that would see it, only a box with bad news.
        signal.Cancel = isOpened && !world.IsQuitting;
        world.Post(world.Quit);
    }

    private void Close()
    {
        isOpened = false;
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
    }

    private void Show()
    {
        drawer.Draw(frame);
        var isShown = (bool)SDL_GL_SwapWindow(window);
        // It comes with its first picture, not as a black field.
        if (!isOpened)
            isOpened = isHidden || SDL_ShowWindow(window);
        // Without a display nothing waits for the picture, and the driver would leave it out.
        if (isOffscreen)
            gl.Finish();
        var failure = gl.GetError();
        if (!isShown || failure == ContextLost || XErrors.IsWindowLost)
        {
            Log.Warning("The window was lost and opens anew");
            Reopen();
        }
        else if (failure != GLEnum.NoError && reported.Add(failure))
            Log.Error($"The graphics driver refused something: {failure}");
    }

    private void Pace()
    {
        if (Clock.TargetFrameRate <= 0)
            return;
        var span = 1_000_000_000UL / (ulong)Clock.TargetFrameRate;
        var now = SDL_GetTicksNS();
        nextFrame += span;
        if (nextFrame > now)
            SDL_DelayPrecise(nextFrame - now);
        else if (now - nextFrame > span)
            nextFrame = now;
    }
}

/// <summary>The window can't be opened; the message tells the player why and what helps.</summary>
public sealed class WindowException(string message) : Exception(message);
