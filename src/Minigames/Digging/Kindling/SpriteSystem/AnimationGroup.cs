namespace Corvane.Kindling.SpriteSystem;

/// <summary>Rows of pictures by their names, for code that says which of them goes on.</summary>
public sealed class AnimationGroup : Component
{
    public List<Animation> spriteGroup = [];

    /// <summary>The first one of this name.</summary>
    public Animation? Find(string name)
    {
        foreach (var animation in spriteGroup)
            if (animation.name == name)
                return animation;

        return null;
    }

    /// <summary>-1 if there is no such row.</summary>
    public int GetFrame(string name) => Find(name)?.Frame ?? -1;

    public Art? GetSprite(string name, float frame) => Find(name) is { sprites.Count: > 0 } found ? found.sprites[(int)MathHelpers.Mod(MathF.Round(frame), found.sprites.Count)] : null;

    public void SetFrame(string name, float frame) => Find(name)?.Start(frame);

    /// <summary>Goes on, round and round.</summary>
    public void Loop(string name, Picture spriteRenderer, float speed) => Find(name)?.Loop(spriteRenderer, speed);

    public void Loop(int index, Picture spriteRenderer, float speed) => spriteGroup[index].Loop(spriteRenderer, speed);

    /// <summary>Goes on. False when it is at its end.</summary>
    public bool Once(string name, Picture spriteRenderer, float speed) => Find(name)?.Once(spriteRenderer, speed) == true;

    public sealed class Animation
    {
        public required string name;

        /// <summary>Pictures in a second.</summary>
        public float speed = 1;

        public List<Art> sprites = [];

        private float _frame;

        internal int Frame => sprites.Count > 1 ? (int)MathF.Round(MathHelpers.Mod(_frame, sprites.Count - 1)) : 0;

        internal void Start(float frame) => _frame = MathHelpers.Mod(frame, Math.Max(1, sprites.Count));

        internal void Loop(Picture on, float speed)
        {
            GoOn(speed);
            Show(on);
        }

        internal bool Once(Picture on, float speed)
        {
            GoOn(speed);
            if (_frame < 0 || _frame > sprites.Count - 1)
                return false;

            Show(on);
            return true;
        }

        private void GoOn(float speed) => _frame += this.speed * speed * (float)Run.Current.Clock.FrameTime;

        private void Show(Picture on) => on.art = sprites.Count > 0 ? sprites[Frame] : on.art;
    }
}
