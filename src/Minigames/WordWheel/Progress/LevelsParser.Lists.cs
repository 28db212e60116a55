using System.Xml;

namespace Lumenwise.Minigames.WordWheel.Progress;

// The lists in which dishes and levels are chosen.
public sealed partial class LevelsParser
{
    private const float LockedWorld = 0.4f;
    private const float LockedLevel = 0.3f;
    private const int ListDepth = 3;

    /// <summary>A kitchen, or the levels of a dish. Its first child holds the entries, with the title as the first of them.</summary>
    public required GameObject packPanel;

    public required GameObject worldTab;
    public required GameObject levelEntry;

    /// <summary>What each dish looks like, through all kitchens.</summary>
    public List<Art> dishes = [];

    public Art? DishOf(int packIndex, int worldIndex) => dishes.ElementAtOrDefault(packs.Take(packIndex).Sum(pack => pack.ChildNodes.Count) + worldIndex);

    public void SetPackWorlds()
    {
        var holder = Run.Root.Find("WorldPacksHolder")!;
        for (var i = 0; i < packs.Count; i++)
        {
            var panel = packPanel.Copy(holder);
            var worlds = packs[i].ChildNodes;
            for (var j = 0; j < worlds.Count; j++)
            {
                var (tab, order) = (worldTab.Copy(panel.Children[0]), (i, j).CompareTo((lastUnlockedPack, lastUnlockedWorld)));
                Dress(tab, order, LockedWorld);
                tab.Find("AnimationHolder/WorldPicture")!.Get<Image>()!.art = DishOf(i, j);
                Write(tab, "AnimationHolder/WorldName", TextAt(worlds[j]!, "title"));
                Write(tab, "AnimationHolder/LetterNumberText", $"{TextAt(worlds[j]!, "maxletters")} letters max");
                Write(tab, "AnimationHolder/StarNumber", $"{worlds[j]!.ChildNodes.Cast<XmlNode>().Sum(level => ListIn(level, "words").Count)}");
                var button = tab.Children[1].Get<WorldLevelScript>()!;
                (button.packIndex, button.worldIndex) = (i, j);
            }

            Write(panel, "Tabs/TitleHolder", TextAt(packs[i], "name"));
            panel.Find("Tabs/TitleHolder/WorldCompletedHolder")!.Shown = i < lastUnlockedPack;
        }

        SetTabs(holder);
    }

    public void SetWorldLevels(int packIndex, int worldIndex)
    {
        var holder = Run.Root.Find("LevelPacksHolder")!;
        var panel = holder.Children.FirstOrDefault() ?? packPanel.Copy(holder);
        var (tabs, world) = (panel.Children[0], packs[packIndex].ChildNodes[worldIndex]!);
        foreach (var old in tabs.Children.Skip(1))
            old.Destroy();
        for (var i = 0; i < world.ChildNodes.Count; i++)
        {
            var (entry, order) = (levelEntry.Copy(tabs), (packIndex, worldIndex, i).CompareTo(Frontier));
            entry.Name = $"Level{i + 1}";
            Dress(entry, order, LockedLevel);
            Write(entry, "AnimationHolder/LevelSolvedText", order < 0 ? "Solved" : "Not solved");
            Write(entry, "AnimationHolder/LevelNumberName", $"Level {i + 1}");
            Write(entry, "AnimationHolder/LevelDigit", $"{i + 1}");
            entry.Children[1].Get<WorldLevelScript>()!.levelIndex = i;
        }

        Write(panel, "Tabs/TitleHolder", TextAt(world, "title"));
        panel.Find("Tabs/TitleHolder/WorldCompletedHolder")!.Shown = (packIndex, worldIndex).CompareTo((lastUnlockedPack, lastUnlockedWorld)) < 0;
        SetTabs(holder);
    }

    public void SetTabs(GameObject packsHolder) => Start(SetTabsAppropriately(packsHolder));

    /// <summary>When all has found its place, the list shows where the child is.</summary>
    public IEnumerator<Wait> SetTabsAppropriately(GameObject packsHolder)
    {
        yield return Wait.FrameEnd;
        var view = packsHolder.Parent!.Get<ScrollView>()!;
        for (var depth = 0; depth < ListDepth; depth++) // a width goes from the list to its panels, and from there to their entries
            Layout.SettleAll(Run);
        if (packsHolder.Name == "WorldPacksHolder")
            SnapTo(packsHolder.Children[selectedPack].Children[0].Children[selectedWorld + 1], view);
        else if ((selectedPack, selectedWorld) == (lastUnlockedPack, lastUnlockedWorld))
        {
            var entries = packsHolder.Children[0].Children[0].Children;
            SnapTo(entries[Math.Min(selectedLevel + 1, entries.Length - 1)], view); // it may have been chosen in a longer dish
        }
        else
            view.Position = Vector2.One;
    }

    /// <summary>Brings an entry to the middle, as far as the list goes.</summary>
    public static void SnapTo(GameObject target, ScrollView scrollRect) => scrollRect.Centre(target);

    // Before the newest one it wears a badge, after it it is pale, and locked.
    private static void Dress(GameObject entry, int order, float paleness)
    {
        entry.Find("AnimationHolder")!.Get<Group>()!.opacity = order > 0 ? paleness : 1;
        entry.Find("AnimationHolder/BadgeImage")!.Shown = order < 0;
        entry.Find("Play")!.Shown = order == 0;
        entry.Find("Lock")!.Shown = order > 0;
    }

    private static void Write(GameObject where, string path, string text) => where.Find(path)!.Get<Label>()!.text = text;
}
