namespace Lumenwise.Platformer.Screens;

/// <summary>The flag is up: what was found is the child's own now.</summary>
public sealed class TQGameCompleted : TQGameOver
{
    private const int LastLevel = 7;

    /// <summary>The golden leaves, which come one after the other.</summary>
    public required Animator treasureAnimator;

    public required Label coinLabel;

    public void OnGameCompleted()
    {
        var settings = TQGameSettings.instance;
        var found = settings.currTreasure;
        SetCoinLabel(settings.currCoins);
        settings.Save(() =>
        {
            settings.SetTreasureForSelectedLevel(found);
            settings.coins += settings.currCoins;
            settings.totalLevelCompletedTimes++;
        });
        Run.Newest<TQTreasurePanel>()?.Object.Shown = false; // the large leaves take the place of the small ones
        Panel.Appear(null);
        treasureAnimator.Set("count", found);
    }

    [Callable]
    public void OnNextLevel()
    {
        if (TQSceneManager.instance.state == TQSceneState.Out) // a second tap would skip a level
            return;

        var last = TQGameSettings.instance.selectedLevel;
        var next = new TQAddress(last.chapter, last.level + 1);
        if (last.level < LastLevel && Run.Content.HasScene(next))
            TQSceneManager.instance.LoadLevel(next);
        else
            OnLevelSelect();
    }

    /// <summary>There are no advertisements.</summary>
    [Callable]
    public void ShowAd() { }

    private void SetCoinLabel(int value) => coinLabel.text = $"<voffset=1.75em><line-height=80%><size=50%>COINS</size>\n+{value}";
}

/// <summary>Lets each golden leaf sound as it comes.</summary>
public sealed class TQTreasureGC : Component
{
    [Callable]
    public void AnimationStarted(int count)
    {
        if (TQGameSettings.instance.sound)
            Object.Children[count].Get<Source>()?.Play();
    }
}
