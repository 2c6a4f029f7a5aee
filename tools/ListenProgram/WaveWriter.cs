/*
 * Streams samples to disk and fills in the sizes last: the constructor writes a header with length
 * 0, Write appends raw floats behind it, and Dispose goes back to write the header again with the
 * real length. Until Dispose has run, the header says that there are no samples.
 */
using System.Runtime.InteropServices;
using Engine.Sound.Recipes;

namespace ListenProgram;

/// <summary>Writes a WAV file of floats, with left and right alternating, as the sound device gets them.</summary>
internal sealed class WaveWriter : IDisposable
{
    private const int HeaderLength = 44;

    private readonly BinaryWriter file;

    public WaveWriter(string path)
    {
        file = new BinaryWriter(File.Create(path));
        WriteHeader(0);
    }

    public void Write(ReadOnlySpan<float> stereo) => file.Write(MemoryMarshal.AsBytes(stereo));

    public void Dispose()
    {
        var length = (uint)(file.BaseStream.Length - HeaderLength);
        file.Seek(0, SeekOrigin.Begin);
        WriteHeader(length);
        file.Dispose();
    }

    private void WriteHeader(uint length)
    {
        const short FloatSamples = 3, Sides = 2;
        file.Write("RIFF"u8);
        // RIFF counts the bytes after its first 8, so a file without samples has 36 here.
        file.Write(length + HeaderLength - 8);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write(FloatSamples);
        file.Write(Sides);
        file.Write(SoundFormat.Rate);
        file.Write(SoundFormat.Rate * Sides * sizeof(float));
        file.Write((short)(Sides * sizeof(float)));
        file.Write((short)(8 * sizeof(float)));
        file.Write("data"u8);
        file.Write(length);
    }
}
