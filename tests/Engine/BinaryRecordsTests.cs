/*
 * Writes object graphs with `BinaryRecords`, reads them back and compares, then feeds the reader a
 * hand-made older stream, records of the wrong type and damaged bytes. The private types at the
 * end are the records: `Wood` and `Tree` cover the kinds of values, `Basket` and `Nut` the old
 * format and the refusals. Input that does not give the expected record must come back as null and
 * not as an exception.
 */
using Lumenwise.Engine.Storage.Binary;

namespace Lumenwise.Tests;

public sealed class BinaryRecordsTests
{
    [Fact]
    public void A_record_comes_back_with_all_that_it_holds()
    {
        // The same oak goes into the list twice and into the dictionary, so that reading must give
        // one shared object and not three equal ones.
        var oak = new Tree { name = "Oak – älter", rings = 120, place = new Spot { Row = 3, Column = -4 }, season = Season.Autumn };
        var wood = new Wood
        {
            planted = new DateTime(2021, 4, 5, 6, 7, 8, DateTimeKind.Utc),
            trees = [oak, new Tree { name = "Elm" }, oak],
            byPlace = { [oak.place] = oak, [default] = new Tree { name = "Ash" } },
            paths = [1.5f, -2],
            signs = ["left", null],
        };

        // The three extra bytes after the record must be ignored.
        var read = BinaryRecords.Read<Wood>([.. BinaryRecords.Write(wood), 1, 2, 3])!;

        Assert.Equivalent(wood, read, strict: true);
        Assert.Same(read.trees[0], read.trees[2]);
        Assert.Same(read.trees[0], read.byPlace[oak.place]);
        Assert.Empty(BinaryRecords.Read<Wood>(BinaryRecords.Write(new Wood()))!.byPlace);
    }

    [Fact]
    public void Reads_what_older_versions_wrote()
    {
        // A basket that holds a list with room for four nuts, one of them taken.
        using var stream = new MemoryStream();
        using var old = new BinaryWriter(stream);
        const string library = "Forest, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
        const string list = $"System.Collections.Generic.List`1[[Old.Nut, {library}]]";
        // `dynamic` picks the `BinaryWriter.Write` overload by each value's run-time type, so the
        // casts below decide how many bytes are written: `(byte)1` takes one, a plain `1` takes
        // four. Dropping a cast shifts the rest of the stream.
        void Put(params object[] values)
        {
            foreach (var value in values)
                old.Write((dynamic)value);
        }

        Put((byte)0, 1, -1, 1, 0, (byte)12, 2, library);
        Put((byte)5, 1, "Old.Basket", 2, "nuts", "handle", (byte)3, (byte)1, list, 2, (byte)9, 3, (byte)6, 4, "willow");
        Put((byte)4, 3, list, 3, "_items", "_size", "_version", (byte)4, (byte)0, (byte)0, "Old.Nut[]", 2, (byte)8, (byte)8, (byte)9, 5, 1, 7);
        Put((byte)7, 5, (byte)0, 1, 4, (byte)4, "Old.Nut", 2, (byte)9, 6, (byte)13, (byte)3);
        Put((byte)5, 6, "Old.Nut", 1, "weight", (byte)0, (byte)8, 2, 12, (byte)11);

        // The stream says "Old.Basket", yet the nested `Basket` is built: the match does not need
        // the old namespace, and `Tree` is passed over.
        var basket = (Basket)BinaryRecords.Read(stream.ToArray(), typeof(Tree), typeof(Basket))!;

        Assert.Equal("willow", basket.handle);
        Assert.Equal(12, Assert.Single(basket.nuts).weight);
        // The old stream has no such field, so the value from the field's initialiser must
        // survive.
        Assert.Equal("red", basket.colour);
    }

    [Fact]
    public void Nothing_but_the_expected_record_is_built()
    {
        var data = BinaryRecords.Write(new Basket { nuts = [new Nut { weight = 3 }] });

        Assert.Null(BinaryRecords.Read<Tree>(data));
        Assert.Null(BinaryRecords.Read<Basket>([]));
        // A list of records with a hole in it is refused as a whole, unlike the null string in
        // `signs` above.
        Assert.Null(BinaryRecords.Read<Basket>(BinaryRecords.Write(new Basket { nuts = [null!] })));
        // A fixed seed repeats the same damage on each run, so a failure can be found again.
        var random = new Random(4);
        for (var i = 0; i < 5000; i++)
        {
            // The range makes a copy, with the last byte cut off in about half the cases, so
            // `data` stays whole for the next round.
            var torn = data[..^random.Next(2)];
            torn[random.Next(torn.Length)] = (byte)random.Next(256);
            BinaryRecords.Read<Basket>(torn); // comes back, whatever it says
        }
    }

    private enum Season { Spring, Autumn }

    /// <summary>
    /// Holds properties and not fields, and serves as a dictionary key, so its values must be back
    /// before it can be looked up.
    /// </summary>
    private struct Spot
    {
        public int Row { get; set; }

        public int Column { get; set; }
    }

    private sealed class Tree
    {
        public string name = "";
        public long rings;
        public Spot place;
        public Season season;
    }

    private sealed class Wood
    {
        public bool open = true;
        public DateTime planted;
        public List<Tree> trees = [];
        /// <summary>
        /// Must not start as null: the test's `byPlace = { ... }` adds to this dictionary and does
        /// not replace it.
        /// </summary>
        public Dictionary<Spot, Tree> byPlace = [];
        public float[] paths = [];
        public string?[] signs = [];
    }

    private sealed class Nut
    {
        public int weight;
    }

    private sealed class Basket
    {
        public List<Nut> nuts = [];
        public string handle = "";
        public string colour = "red";
    }
}
