namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>Who speaks. Lists and saves hold the number: the order stays.</summary>
public enum Characters
{
    None, LittleKnight, Rurerid, DuvuzTorto, GrammaToffee, Floretta, Child, PigWorkers, Fisherman, Forager, Pip, TraderToadly, TraderDaamu, Jimenda,
    Potts, Gom, RockGolem, PapaZavi, Zavi, Roamer, FirekeeperBabu, Villagers, SkyCats, TapperTom, Gum, Gond, Osur, Vikarix, Smitty, Bolo, Lance,
}

/// <summary>What the knight has something to say about. Nearly all are activities of the same name.</summary>
public enum RandomDialogueActivities
{
    None, MsChams, MrCubbs, HeatMeter, LanceSleeping, Boiler, SolCatcher, WateringBox, FeedLance, FeedPlant, MakeTea, EatCake, WaterWell, Weeds,
    VeggieWeeds, FishPond, Bird, TuberPlant, Oods, BrokenFountain, YogaPlant, OodHole, RoastingSpit, FactFungi, Spell, StorySpot, Cheeser, LanceActive,
    BlueHen,
}

public enum ConditionTypeA { Introduction, Appeared, Disappeared }

public enum ConditionTypeB { Activated }

public enum ConditionTypeC { Completed }

public enum ConditionTypeD { Activated, Ripe, Raw, Dead }
