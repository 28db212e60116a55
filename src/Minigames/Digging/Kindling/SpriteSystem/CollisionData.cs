namespace Corvane.Kindling.SpriteSystem;

/// <summary>Two that meet take from each other what the other one had. Who has nothing left goes, and pays the player who was in his way.</summary>
public class CollisionData : SpriteBoxCollider
{
    private static readonly PerVisit<int> autoPointsNow = new(() => 10);

    public CargoSettings cargoSettings = new();

    /// <summary>Nobody can meet it while no camera has it in view.</summary>
    public bool checkVisibility = true;

    /// <summary>The player who loses a life with it; -1 for none.</summary>
    public int countLivesEnabled = -1;

    /// <summary>It stays when it has nothing left, but meets nobody any more.</summary>
    public bool dontDestroyOnImpact;

    /// <summary>How it looks in the frame after it was hit; none if nothing is to be seen.</summary>
    public Ink? ghostMaterial;

    public bool indestructible;

    /// <summary>What it sounds like when it is hit.</summary>
    public string material = "Metal";

    public OutroSettings outroSettings = new();

    /// <summary>The player it belongs to; -1 for none.</summary>
    public int playerIndex = -1;

    /// <summary>What it is worth. 0: as much as it can take, times the usual points.</summary>
    public int points;

    /// <summary>What it can take, and what it takes from others.</summary>
    public int structuralIntegrity = 1;

    private Ink _defaultMaterial;
    private int _structuralIntegrity;

    /// <summary>For each hit that something can take.</summary>
    public static ref int autoPoints => ref autoPointsNow.Value;

    public int GetInitialStructuralIntegrity()
    {
        if (_structuralIntegrity == 0)
            _structuralIntegrity = structuralIntegrity;
        return _structuralIntegrity;
    }

    public override bool AllowCollision() => spriteRenderer is not null && (!checkVisibility || spriteRenderer.IsInView) && base.AllowCollision();

    /// <summary>It has nothing left.</summary>
    /// <param name="collisionData">Who did it, if anybody did.</param>
    public virtual void OnStructuralFailure(CollisionData? collisionData)
    {
        if (collisionData is not null)
            PlayerData.Get(collisionData.playerIndex)?.scoreboard += points;
        PlayerData.Get(countLivesEnabled)?.lives -= 1;
        OnOutro(collisionData);
        if (dontDestroyOnImpact)
            isCollisionSuspended = true;
        else
            Destroy();
    }

    protected internal override void OnCollision(SpriteColliderBase collider)
    {
        if (collider is not CollisionData other)
            return;

        var (mine, its) = (structuralIntegrity, other.structuralIntegrity);
        if (indestructible && other.indestructible)
            Run.Log.Write("oops");
        structuralIntegrity = LeftOf(this, mine, its, other);
        other.structuralIntegrity = LeftOf(other, its, mine, this);

        if (structuralIntegrity == 0)
            OnStructuralFailure(other);
        if (other.structuralIntegrity == 0)
            other.OnStructuralFailure(this);
        Flash();
        other.Flash();
        if ((structuralIntegrity > 0 || other.structuralIntegrity > 0) && material.Length > 0 && other.material.Length > 0)
            CollisionAudio.Play(material, other.material);
    }

    protected virtual void OnOutro(CollisionData? collisionData)
    {
        outroSettings.audioSettings.Play();
        outroSettings.Play(this, collisionData);
        if (outroSettings.messengerSettings.enabled)
            outroSettings.messengerSettings.Message(this);
        cargoSettings.Release(this);
    }

    protected override void OnReset() => spriteRenderer!.ink = _defaultMaterial;

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var cargo in cargoSettings.template)
            cargo.PutAway();
        _defaultMaterial = spriteRenderer?.ink ?? default;
        _structuralIntegrity = structuralIntegrity;
        if (structuralIntegrity == 0)
            points = autoPoints;
        else if (points == 0)
            points = structuralIntegrity * autoPoints;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        structuralIntegrity = _structuralIntegrity;
    }

    // What can't be destroyed destroys; two such things destroy each other.
    private static int LeftOf(CollisionData one, int had, int otherHad, CollisionData other) =>
        other.indestructible ? 0 : one.indestructible ? had : Math.Max(0, had - otherHad);

    private void Flash()
    {
        if (structuralIntegrity <= 0 || spriteRenderer is null || ghostMaterial is not { } ghost || spriteRenderer.ink == ghost)
            return;

        spriteRenderer.ink = ghost;
        resetList.Add(this);
    }

    /// <summary>What it leaves behind.</summary>
    public sealed class CargoSettings
    {
        public enum Mode { allAtOnce, random }

        public Mode mode;
        public List<GameObject> template = [];

        public void Add(GameObject obj) => template.Add(obj);

        public void Clear() => template.Clear();

        public void Release(CollisionData collisionData)
        {
            if (template.Count == 0)
                return;

            if (mode == Mode.random)
                Release(template[collisionData.Run.Random.Next(template.Count)], collisionData);
            else
                foreach (var cargo in template)
                    Release(cargo, collisionData);
        }

        private static void Release(GameObject cargo, CollisionData from)
        {
            if (AdvancedObjectPooler.GetAvailableObject(cargo) is not { } released)
                return;

            released.WorldPosition = from.Object.WorldPosition;
            released.Shown = true;
        }
    }

    /// <summary>What is to be seen and heard when it goes.</summary>
    public sealed class OutroSettings
    {
        public AudioProperties audioSettings = new();
        public string emitterGroupId = "Explosion Red";
        public float emitterGroupScale = 1;
        public LayerSettings layerSettings = new();
        public MessengerSettings messengerSettings = new();

        /// <summary>As large as the thing itself.</summary>
        public void Play(CollisionData a, CollisionData? b)
        {
            if (EmitterGroup.Get(emitterGroupId) is not { } group)
                return;

            var scale = emitterGroupScale;
            if (group.size > 0 && a.spriteRenderer?.art is { } art)
                scale *= MathF.Max(art.Size.X, art.Size.Y) / group.size;
            group.Play(a.Object.WorldPosition, scale * MathF.Max(a.Object.Scale.X, a.Object.Scale.Y), layerSettings.OrderOf(a, b));
        }

        /// <summary>In front of whom it is seen.</summary>
        public sealed class LayerSettings
        {
            public enum Mode { target, inherit, hard }

            public Mode mode;
            public int value = 1;

            internal int OrderOf(CollisionData a, CollisionData? b) => value + mode switch
            {
                Mode.target => b?.spriteRenderer?.order ?? 0,
                Mode.inherit => a.spriteRenderer?.order ?? 0,
                _ => 0,
            };
        }

        /// <summary>A text that rises from it.</summary>
        public sealed class MessengerSettings
        {
            public bool enabled;
            public int fontSize = 22;

            /// <summary>At first, and when it has gone.</summary>
            public Color startColor = TextMessage.Green;

            public Color targetColor = TextMessage.Green.Fade(0);

            /// <summary>Empty for its points.</summary>
            public string text = "";

            /// <summary>Seconds until it has gone.</summary>
            public float ttl = 3;

            public Vector3 velocity = new(0, 0.25f, 0);

            public void Message(CollisionData collisionData)
            {
                if (text.Length > 0 || collisionData.points > 0)
                    Message(collisionData, text.Length > 0 ? text : $"{collisionData.points}+", collisionData.spriteRenderer?.order ?? 0);
            }

            public void Message(CollisionData collisionData, string message, int orderInLayer)
            {
                GameObject shown = new(message, collisionData.Run.Scenes.Current) { Position = collisionData.Object.WorldPosition };
                var letters = shown.Add(new Label { text = message, size = fontSize, isBold = true, order = orderInLayer });
                shown.Add(new TextMessage { textMesh = letters, ttl = ttl, velocity = velocity, startColor = startColor, targetColor = targetColor });
            }
        }
    }
}
