using om.driftwing.minigames.inkreachphysics.Obstacles;

namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>All levels, in their order, and the templates of what stands in them.</summary>
[Folder("sheets")]
public sealed class LevelBook : Asset, IChecked
{
    /// <summary>A thing that stays where it is.</summary>
    public required GameObject green;

    /// <summary>One that begins to move with the first line.</summary>
    public required GameObject yellow;

    /// <summary>Holds a yellow one at a point.</summary>
    public required GameObject pin;

    /// <summary>Dashes along which a good line goes.</summary>
    public required GameObject guide;

    /// <summary>Goes along the guides.</summary>
    public required GameObject pen;

    public required GameObject drop;
    public required GameObject pot;

    public required List<string> chapterNames;
    public required List<LevelPlan> levels;

    public static LevelBook Of(Run run) => run.Content.Find<LevelBook>("line-drawing")!;

    /// <summary>Builds a level on this sheet. None if there is no such number.</summary>
    public Level? Build(int number, GameObject sheet)
    {
        if (levels.ElementAtOrDefault(number - 1) is not { } plan)
            return null;

        var level = new GameObject($"Level_{number}", sheet);
        foreach (var obstacle in plan.obstacles)
        {
            var built = Put(obstacle, level);
            if (obstacle.pin is { } at)
                pin.Copy(level, new Vector3(built.Place.Outward(at), 0)).Get<ObstacleFixedPoint>()!.targetRigidbody2D = built.Get<Body>();
        }

        return level.Add(new Level
        {
            characterTemplate = drop,
            targetTemplate = pot,
            characterPosition = plan.characterPosition,
            targetPosition = plan.targetPosition,
            tutorialSetting = level.Add(new TutorialSetting
            {
                tutorialType = plan.tutorialType,
                allDashed = [.. plan.guides.Select(way => PutGuide(way, level))],
                penPicture = pen.Copy(level, Vector3.Zero),
            }),
        });
    }

    /// <summary>Only what there is to see: for a picture of the level.</summary>
    public void Sketch(int number, GameObject holder)
    {
        var plan = levels[number - 1];
        foreach (var obstacle in plan.obstacles)
        {
            var look = new GameObject("Obstacle", holder) { Position = new Vector3(obstacle.at, 0), Turn = obstacle.turn };
            obstacle.Show(look, (obstacle.obstacleType == ObstacleType.Yellow ? yellow : green).Get<Obstacle>()!.obstacleTypeColor);
            if (obstacle.pin is { } at)
                new GameObject("Pin", holder) { Position = new Vector3(look.Place.Outward(at), 0), Scale = pin.Scale }.Add(new Picture { art = pin.Get<Picture>()!.art });
        }

        Show(pot, plan.targetPosition);
        Show(drop, plan.characterPosition);

        void Show(GameObject template, Vector2 at) =>
            new GameObject(template.Name, holder) { Position = new Vector3(at, 0), Scale = template.Find("Look")!.Scale }.Add(new Picture { art = template.Find("Look")!.Get<Picture>()!.art });
    }

    public IEnumerable<string> FindMistakes() =>
        from number in Enumerable.Range(1, levels.Count)
        from mistake in levels[number - 1].FindMistakes()
        select $"level {number}: {mistake}";

    private GameObject Put(ObstaclePlan plan, GameObject level)
    {
        var thing = (plan.obstacleType == ObstacleType.Yellow ? yellow : green).Copy(level, new Vector3(plan.at, 0));
        thing.Turn = plan.turn;
        thing.Get<Obstacle>()!.Build(plan);
        return thing;
    }

    private DashedGuide PutGuide(List<Vector2> way, GameObject level)
    {
        var dashes = guide.Copy(level, Vector3.Zero).Get<DashedGuide>()!;
        dashes.way = way;
        return dashes;
    }
}
