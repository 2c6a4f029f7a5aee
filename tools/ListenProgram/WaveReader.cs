using System.Runtime.InteropServices;
using System.Text;

namespace ListenProgram;

/// <summary>Reads a stereo WAV file of floats piece by piece, because recordings are long.</summary>
internal sealed class WaveReader : IDisposable
{
    private readonly BinaryReader file;
    private long left;   // the number of bytes that were not read yet

    public WaveReader(string path)
    {
        file = new BinaryReader(File.OpenRead(path));
        file.BaseStream.Position = 12;   // after the header of the file
        var format = (Sides: 0, Bits: 0);
        for (var name = ReadName(); name != "data"; name = ReadName())
        {
            var length = file.ReadUInt32();
            if (name.Length == 0 || length > file.BaseStream.Length)
                break;
            var body = file.ReadBytes((int)(length + (length % 2)));
            if (name == "fmt ")
                (format, Rate) = ((BitConverter.ToInt16(body, 2), BitConverter.ToInt16(body, 14)), BitConverter.ToInt32(body, 4));
        }
        if (format != (2, 32))
            throw new InvalidDataException($"{path} is no stereo WAV file of floats; ffmpeg -i FILE -ac 2 -c:a pcm_f32le NEW.wav makes one");
        left = file.ReadUInt32();

        string ReadName() => Encoding.ASCII.GetString(file.ReadBytes(4));
    }

    public int Rate { get; }

    /// <summary>The next samples, with left and right alternating; none at the end.</summary>
    public ReadOnlySpan<float> Read(float[] buffer)
    {
        var bytes = MemoryMarshal.AsBytes(buffer.AsSpan());
        bytes = bytes[..(int)Math.Min(left, bytes.Length)];
        var count = file.BaseStream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        left -= count;
        return buffer.AsSpan(0, count / sizeof(float));
    }

    public void Dispose() => file.Dispose();
}
