/*
 * Names the kinds of things that can be carried, and tells which of them are pieces of the
 * village's picture. HandableItem.KindOf parses an item's handableType text into one of these, and
 * HandableItem.ItemID finds the item again by comparing that text with the name, so a kind renamed
 * here alone breaks both ways. Handable and MuralHandler ask IsPieceOfPicture, which goes by
 * numeric order.
 */
namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The kinds of things that can be carried. The table of items names one for each. Names and order stay.</summary>
public enum HandableType
{
    /// <summary>
    /// Boots is 0, so a HandableItem whose handableType was never set counts as Boots.
    /// </summary>
    Boots, Lunch, TeaLeaves, WateringCan, DogFood, Wood, Chainsaw, GoodSolCell, GardeningTool, PlantFeeder, BadSolCell, Sapphire, CrunchCrunchCake,
    GagCheese, SpringThing, ScrewNut, Bolt, WireCrawler1, WireCrawler2, Nut, RipeYogsFruit, RawYogsFruit, GoodTuber, BadTuber, Arrow, SapphireTeal,
    SapphireYellow, Sweeper, SmoothStone, TriangleStone, StackedStones, StripedStone, YellowStone, Gem1, Gem2, Gem3, BrokenArrow, BlueKey,
    /// <summary>
    /// The pieces must stay one unbroken run, 38 to 62: a kind put between them would pass for a
    /// piece.
    /// </summary>
    MuralStone1, MuralStone2, MuralStone3, MuralStone4, MuralStone5, MuralStone6, MuralStone7, MuralStone8, MuralStone9, MuralStone10, MuralStone11,
    MuralStone12, MuralStone13, MuralStone14, MuralStone15, MuralStone16, MuralStone17, MuralStone18, MuralStone19, MuralStone20, MuralStone21,
    MuralStone22, MuralStone23, MuralStone24, MuralStone25, DeadBoringBeetle, BoringBeetle, Bug, Fishbone, Furball1, Furball2, Furball3, Furball4,
    Ruby, SnailShell1, Leaf1, Leaf2, Leaf3, Leaf4, Leaf5, Leaf6, Leaf7, DeadLeaf1, DeadLeaf2, DeadLeaf3, DeadLeaf4, DeadLeaf5, DeadLeaf6, DeadLeaf7,
    Feather1, Feather2, Flower1, Shield, Club, RoastFoo, FooStew, CuteLetter, FooFrog, LetterSmitty, GiftFlowers, DogGlyph, WizardGlyph,
    SwordsmanGlyph, ArcherGlyph, VillagersGlyph, CogGlyph, ZaviGlyph, OodGlyph, RockoGlyph, DriedFactFungi, SmoltzMedal, Helmet, Candy, CottonBall,
    RoughGem, FishingRod, Balloons, Saw, Firestone, MailKey, ZaviFiestaRocket, CatapultWheel, CatapultEngine, CatapultWinch, CatapultRope, TheBolt,
    OsurPicture, TrollFang, FreshDewBucket, DirtyDewBucket, FreshMilkpod, PurpleHeart, GoodSkyCorn, BadSkyCorn, GoodMillet, BadMillet, BrokenEgg,
    RoastedTuber, YellowKey, GreenKey, OsurRing, VeggieBag, RawBoxFruit, DeadSkyCog, HotRock, SpecialFishbone, DeadBrella, ZaviStar, SpecialDewBlue,
    Business, PirateGlyph, MinionGlyph, AncientOneGlyph, PacifierGlyph, BalloonGlyph, DaamuGlyph, SkyBadge1, SkyBadge2, SkyBadge3, SkyBadge4,
    SkyBadge5, SkyBadge6, SkyBadge7, SkyBadge8, SkyBadge9, SkyBadge10, SkyBadge11, SkyBadge12, SkyBadge13, SkyBadge14, SkyBadge15, SkyBadge16,
    SkyBadge17, SkyBadge18, SkyBadge19, SkyBadge20, SkyBadge21, SkyBadge22, SkyBadge23, SkyBadge24, SkyBadge25, BigGameNut, MediumGameNut,
    SmallGameNut, SpecialDewRed, BushKey, DriedStinkySkyFish, Chair, WizardsTaleReward1, WizardsTaleReward2, WizardsTaleReward3, WizardsTaleReward4,
    WizardsTaleReward5, WizardsTaleReward6,
}

internal static class HandableTypes
{
    /// <summary>
    /// IsPieceOfPicture compares numbers: MuralStone7 is 44 and lies within, while BlueKey at 37
    /// and DeadBoringBeetle at 63 fall just outside. For a piece, Handable makes the thing
    /// droppable even if it is kept, but only in the scene QEV_MapRoom.
    /// </summary>
    extension(HandableType kind)
    {
        /// <summary>Of the village's picture, which fell from its wall.</summary>
        public bool IsPieceOfPicture => kind is >= HandableType.MuralStone1 and <= HandableType.MuralStone25;
    }
}
