namespace Engine.Display;

/// <summary>
/// Keeps Mesa's software renderer from crashing. When it has drawn a picture, one of its threads notes that in memory that the main thread may have
/// freed by then. A mark of OpenGL holds on to that memory, so marks are deleted only long after their pictures are drawn.
/// </summary>
internal sealed unsafe class DrawnMarks
{
    private const int Kept = 1000;   // several seconds, as a busy computer can stop a thread for that long
    private const uint WhenDrawn = 0x9117;

    private readonly Queue<IntPtr> marks = new(Kept);
    private readonly delegate* unmanaged[Cdecl]<uint, uint, IntPtr> make = (delegate* unmanaged[Cdecl]<uint, uint, IntPtr>)Sdl.SDL_GL_GetProcAddress("glFenceSync");
    private readonly delegate* unmanaged[Cdecl]<IntPtr, void> delete = (delegate* unmanaged[Cdecl]<IntPtr, void>)Sdl.SDL_GL_GetProcAddress("glDeleteSync");

    /// <summary>Marks what was drawn up to now.</summary>
    public void Add()
    {
        if (marks.Count == Kept)
            delete(marks.Dequeue());
        marks.Enqueue(make(WhenDrawn, 0));
    }
}
