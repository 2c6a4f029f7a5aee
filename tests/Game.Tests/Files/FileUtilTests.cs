/*
 * Checks how FileUtil turns records into JSON and back, and how GZip packs texts and refuses
 * damaged or oversized data. The private classes below are the records: their public fields are
 * saved, their properties are not. Records are compared by their JSON, since Save has no equality
 * of its own.
 */
using System.Text.Json;
using Zantor.Files;

namespace Game.Tests.Files;

public class FileUtilTests
{
    private sealed class Save : SaveBase
    {
        public int num = 7;
        public string? name;
        public long at;
        public float share;
        public List<Slot?>? slots;
        public RoomType room;

        public int Computed => num * 2;

        /// <summary>
        /// Neither this property, though it can be set, nor the inherited IsActive may show up in
        /// the expected JSON.
        /// </summary>
        public int State { get; set; } = 5;
    }

    private abstract class SaveBase
    {
        public bool IsActive { get; set; }
    }

    private sealed class Slot
    {
        public int id;
    }

    [Test]
    public void A_record_is_written_by_its_fields_in_order()
    {
        var save = new Save { name = "한 <b>", at = long.MaxValue, share = 0.1f, slots = [new Slot { id = 1 }, null], room = RoomType.Shop };
        // The fields keep the order of their declaration, a null entry in a list stays, and an
        // enum is written as its number.
        const string Expected = """{"num":7,"name":"한 <b>","at":9223372036854775807,"share":0.1,"slots":[{"id":1},null],"room":6}""";
        Assert.That(FileUtil.ToJson(save, indented: false), Is.EqualTo(Expected));
        Assert.That(FileUtil.ToJson(new Slot(), indented: true), Is.EqualTo("{\n  \"id\": 0\n}"));

        var read = FileUtil.FromJson<Save>(FileUtil.ToJson(save, indented: true))!;
        Assert.That(FileUtil.ToJson(read, indented: false), Is.EqualTo(Expected));
    }

    /// <summary>
    /// NAME finds the field name despite its case, unknown entries are skipped, and num, which is
    /// missing, keeps the 7 of its initializer.
    /// </summary>
    [TestCase("""{"NAME":"x","unknown":[1,{}],"Computed":3}""", """{"num":7,"name":"x","at":0,"share":0,"slots":null,"room":0}""")]
    [TestCase("""{"num":1,"room":77}""", """{"num":1,"name":null,"at":0,"share":0,"slots":null,"room":77}""")]
    public void Reading_forgives_what_it_does_not_know(string json, string expected) =>
        Assert.That(FileUtil.ToJson(FileUtil.FromJson<Save>(json), indented: false), Is.EqualTo(expected));

    [TestCase("[]")]
    [TestCase("""{"num":"seven"}""")]
    [TestCase("""{"num":1.5}""")]
    [TestCase("""{"num":1""")]
    public void What_does_not_fit_is_an_error(string json) =>
        Assert.Throws<JsonException>(() => FileUtil.FromJson<Save>(json));

    [Test]
    public void Compressed_texts_come_back()
    {
        var packed = GZip.CompressString("무기 weapon 무기 weapon");
        Assert.That(GZip.IsGZip(packed));
        Assert.That(GZip.DecompressString(packed), Is.EqualTo("무기 weapon 무기 weapon"));
        Assert.That(GZip.Compress([]), Is.Empty);
        // The GZip mark is two bytes long, so a single 1F must give false and not read past the
        // end.
        Assert.That(GZip.IsGZip([0x1F]), Is.False);
        Assert.Throws<InvalidDataException>(() => GZip.Decompress([0x1F, 0x8B, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10]));
        // Every proper beginning of the packed text must fail, even one that lacks only the last
        // byte of the trailer.
        for (var length = 1; length < packed.Length; length++)
            Assert.Throws<InvalidDataException>(() => GZip.Decompress(packed[..length]), $"cut off after {length} bytes");
        // A hundred million zero bytes pack into very few, so the size of the input says little
        // about the size of the output.
        var endless = GZip.Compress(new byte[100_000_000])!;
        Assert.Throws<InvalidDataException>(() => GZip.Decompress(endless), "it would fill the memory");
        // The last four bytes of GZip data state the unpacked length. With 1000 written there the
        // data must still be refused, so a limit cannot rest on that number alone.
        BitConverter.TryWriteBytes(endless.AsSpan(^4..), 1000);
        Assert.Throws<InvalidDataException>(() => GZip.Decompress(endless), "and lies about it");
    }
}
