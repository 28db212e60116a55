/*
 * Plays the card battle end to end with real taps on a running game and compares its state
 * afterwards with exact numbers. A test usually gets its game from Against, which swaps the level
 * and monster tables for one monster with chosen strength, turns and id, and Begin then deals a
 * board and returns once cards can be picked. From there the tests touch cards, or write battle
 * fields inside Run.Do to reach a rare moment directly, and let game time pass before they assert.
 * The later tests leave the battle and cover winning, gifts, the shop, the stored save, sound and
 * the card pictures.
 */
using Brightfold.Lumenwise.Minigames.Deckvale;
using Brightfold.Lumenwise.Minigames.Deckvale.Battle;
using Brightfold.Lumenwise.Minigames.Deckvale.Board;
using Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleAudioManager;
using Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleGameManager;
using Brightfold.Lumenwise.Minigames.Deckvale.Screens;

namespace Lumenwise.Tests.Minigames;

/// <summary>
/// The expected numbers rest on a few starting values: the hero has 20 hp, and the board holds 25
/// cards, which are twelve pairs and one X2. A change to any of these moves results in many tests
/// at once.
/// </summary>
public sealed class CardTests
{
    // Until a strike has landed, and the monster's candle was counted.
    private const double Landed = 2.1;

    /// <summary>
    /// Results are what is left of 100 monster hp, 20 hero hp, no shield and 9 turns. SWORD_2 takes
    /// 7, so 93 remain, and with X2 it takes 14, so 86 remain. SWORD_ARROW_MAGIC takes 15 in all
    /// but uses three turns, 9 to 6, where the other pairs use one.
    /// </summary>
    [Theory]
    [InlineData(CardType.SWORD_2, false, 93, 20, 0, 8)]
    [InlineData(CardType.SWORD_2, true, 86, 20, 0, 8)]
    [InlineData(CardType.ARROW_3, false, 92, 20, 0, 8)]
    [InlineData(CardType.MAGIC_1, false, 94, 20, 0, 8)]
    [InlineData(CardType.SWORD_ARROW_MAGIC, false, 85, 20, 0, 6)]
    [InlineData(CardType.SWORD_ARROW_MAGIC, true, 70, 20, 0, 6)]
    [InlineData(CardType.HP, true, 100, 25, 0, 8)]
    [InlineData(CardType.SHIELD, false, 100, 20, 2, 8)]
    [InlineData(CardType.SHIELD, true, 100, 20, 4, 8)]
    public void Each_pair_does_what_it_shows(CardType kind, bool isDoubled, int monsterHp, int hp, int shield, int turn)
    {
        // Nine turns are more than any case uses up, so the monster's own attack can't disturb the
        // hp that is compared.
        using var game = Against(hp: 100, turn: 9).Begin(1);

        // For a doubled case only one card of the kind is touched, together with X2.
        game.Turn(game.Cards(kind)[0], isDoubled ? game.Cards(CardType.X2)[0] : game.Cards(kind)[1]);
        // Turn returns as soon as cards can be flipped again, which is before the strike has taken
        // its hp.
        game.Wait(Landed);

        var battle = game.Battle;
        Assert.Equal((monsterHp, hp, shield, turn), (battle.monsterHp, battle.hp, battle.playerShieldLevel, battle.turnCount));
        // With X2 three cards leave the board, 25 to 22, because the untouched partner goes too.
        // That is why no card of the kind may be left in either case.
        Assert.Equal((isDoubled ? 22 : 23, 0, true), (battle.listCardActive.Count, game.Cards(kind).Count, battle.isLastTurnMatch));
        // The label has to show the whole loss, so the three strikes of SWORD_ARROW_MAGIC end at
        // "-15". HP and SHIELD pairs do no harm and are left out.
        if (monsterHp < 100)
            Assert.Equal($"-{100 - monsterHp}", battle.hpLoseEffect.t.text);
    }

    /// <summary>
    /// Goes through the reasons for which a touch is ignored: the game is paused, the card is
    /// frozen, the card is already chosen, or two cards are open. The same board serves for all of
    /// them, so each step relies on the one before having changed nothing.
    /// </summary>
    [Fact]
    public void A_card_that_cannot_be_turned_stays_as_it_is()
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        var (first, other, frozen) = (game.Cards(CardType.HP)[0], game.Cards(CardType.SHIELD)[0], game.Cards(CardType.SWORD_1)[0]);

        game.State = GameState.PAUSING;
        game.Touch(first);
        game.State = GameState.PLAYING;
        Assert.Null(game.Battle.choosingCard);

        // The level is written straight to the card without entering it in listIceCard, so the
        // level alone must be enough to refuse the touch.
        game.Run.Do(() => frozen.iceCardLevel = 1);
        game.Touch(frozen);
        Assert.Null(game.Battle.choosingCard);

        game.Touch(first);
        game.Wait(0.3);
        // A second touch on the chosen card must neither turn it back nor count as the second card
        // of a pair.
        game.Touch(first);
        Assert.Equal((first, true), (game.Battle.choosingCard, game.Battle.canFlipCard));

        game.Touch(other);
        game.Touch(game.Cards(CardType.ARROW_1)[0]); // two are looked at already
        game.Wait(1.3);
        // HP and SHIELD don't match, so exactly one turn is gone, 9 to 8, and all 25 cards lie
        // face down again. Had the third touch counted, a card would still be open or another turn
        // used.
        Assert.Equal((8, 25, false), (game.Battle.turnCount, game.Battle.listCardActive.Count(card => card.faceType == CardFaceType.FACE_DOWN), game.Battle.isLastTurnMatch));
    }

    /// <summary>
    /// A touch makes the bunny hop and it falls back to idle within a second. Match returns while
    /// its attack still runs, so the second touch arrives in the middle of it and must not replace
    /// the animation.
    /// </summary>
    [Fact]
    public void Heroes_are_glad_of_a_touch_unless_they_strike()
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        var bunny = game.Battle.bunny;
        game.Touch(bunny.Middle);
        Assert.Equal("hop", bunny.animator.State);
        game.Wait(1);
        Assert.Equal("idle", bunny.animator.State);

        game.Match(CardType.ARROW_1);
        game.Touch(bunny.Middle);
        Assert.Equal("attack", bunny.animator.State);
    }

    /// <summary>Each card can be touched, in whatever shape the window is, and a battle goes on when that changes.</summary>
    [Fact]
    public void Cards_stay_under_the_finger_when_the_window_changes_its_shape()
    {
        // Each window shape uses up a different kind, since a matched kind has no cards left for
        // Match to pick. Four pairs give the final numbers: 9 - 4 = 5 turns and 25 - 8 = 17 cards.
        using var game = Against(hp: 100, turn: 9).Begin(1);
        foreach (var (window, kind) in ((Point, CardType)[])[(new(1280, 720), CardType.SWORD_1), (new(1024, 768), CardType.ARROW_1), (new(1000, 1040), CardType.MAGIC_1), (new(720, 1280), CardType.SWORD_2)])
        {
            game.Run.Do(() => game.Run.Screen.Window = window);
            game.Wait(0.1);
            var camera = game.Run.Stage.MainCamera!;
            // The place of each card is converted to the view and looked up as a finger would be,
            // so the test fails if the camera and the touch lookup disagree after a resize, or if
            // something else covers a card.
            Assert.All(game.Battle.listCardActive, card => Assert.Same(card.Object, game.Run.Pointing.Find(camera.ToView(new Vector2(card.Object.WorldPosition.X, card.Object.WorldPosition.Y)))));
            game.Match(kind);
        }

        // The last pair's strike is still under way when the loop ends, and its turn is counted
        // only when it lands.
        game.Wait(3);
        Assert.Equal((5, 17), (game.Battle.turnCount, game.Battle.listCardActive.Count));
    }

    /// <summary>
    /// View coordinates grow downwards, so a larger Y than the lower edge of MonsterBadge means the
    /// number is below it. The three sizes cover wide, nearly square and upright windows.
    /// </summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(720, 1280)]
    public void The_number_that_flies_up_from_a_monster_stays_below_its_meter(int width, int height)
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        game.Run.Do(() => game.Run.Screen.Window = new Point(width, height));
        game.Wait(0.1);

        game.Match(CardType.SWORD_1);

        var number = game.Battle.hpLoseEffect.t.Object;
        // The number appears only once the strike lands. Without this wait the loop below would
        // find it inactive, end at once and check nothing.
        game.Until(() => number.IsActive);
        // Checks the whole flight in steps of 0.02 seconds, not just where it ends, because the
        // number moves up towards the badge.
        for (; number.IsActive; game.Wait(0.02))
            Assert.True(game.Run.Stage.MainCamera!.ToView(new Vector2(number.WorldPosition.X, number.WorldPosition.Y)).Y > game.BoxOf("MonsterBadge").Max.Y);
    }

    /// <summary>
    /// A hit takes 7 of 20 hp and leaves 13. With turn 1 the candle runs out, the monster strikes
    /// and the count goes back to 1. With turn 0 there is no candle and a miss brings a strike at
    /// once. A great monster strikes at a miss although its candle only falls from 3 to 2. A shield
    /// of 2 or 3 still holds off the blow that this miss brings.
    /// </summary>
    [Theory]
    [InlineData(3, false, 0, 2, 20)] // its candle burns
    [InlineData(1, false, 0, 1, 13)] // it is out
    [InlineData(0, false, 0, 0, 13)] // it has none
    [InlineData(3, true, 0, 2, 13)] // a great one is angry at each miss
    [InlineData(0, true, 0, 0, 13)]
    [InlineData(1, false, 3, 1, 20)]
    [InlineData(1, false, 2, 1, 20)] // its last turn
    public void A_miss_brings_the_monsters_turn_closer(int turn, bool isGreat, int shield, int turnAfter, int hpAfter)
    {
        using var game = Against(hp: 100, atk: 7, turn, isGreat).Begin(1);
        // The shield is set after Begin and before the miss, so it is already in place when the
        // turn is counted.
        game.Run.Do(() => game.Battle.playerShieldLevel = shield);

        game.Miss();
        var isHurt = false;
        // Samples the animation for 60 steps of 0.02 seconds, 1.2 in all, because the flinch is
        // short and would be over if it were looked at only once at the end.
        for (var i = 0; i < 60; i++, game.Wait(0.02))
            isHurt |= game.Battle.bunny.animator.State == Character.DAMAGE_ANIMNAME;

        Assert.Equal((turnAfter, hpAfter, hpAfter < 20), (game.Battle.turnCount, game.Battle.hp, isHurt)); // nobody flinches behind his shield
    }

    /// <summary>
    /// Follows the first card of the pair for 1.2 seconds and keeps, for each hero, the shortest
    /// distance any part of it came to. The hero it came closest to must be the one who fights with
    /// that kind.
    /// </summary>
    [Theory]
    [InlineData(CardType.SWORD_1, "wolf")]
    [InlineData(CardType.ARROW_1, "bunny")]
    [InlineData(CardType.MAGIC_1, "cat")]
    public void Cards_fly_to_whoever_strikes_with_them(CardType kind, string hero)
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        var (battle, cards) = (game.Battle, game.Cards(kind));
        var nearest = new Dictionary<string, float>();
        // The cards are touched directly instead of through Turn, which would only return when the
        // pair is gone and the flight could no longer be watched.
        game.Touch(cards[0]);
        game.Touch(cards[1]);
        // Z is set to zero on both sides so that drawing depth doesn't count as distance. The
        // starting value 99 only has to be larger than any distance on the board.
        for (var i = 0; i < 60; i++, game.Wait(0.02))
            foreach (var (name, one) in new[] { ("wolf", battle.wolf), ("bunny", battle.bunny), ("cat", battle.cat) })
                nearest[name] = Math.Min(nearest.GetValueOrDefault(name, 99), cards[0].Object.Branch().Min(part => Vector3.Distance(part.WorldPosition with { Z = 0 }, one.Middle with { Z = 0 })));

        Assert.Equal(hero, nearest.MinBy(way => way.Value).Key);
    }

    /// <summary>
    /// The miss leaves one turn of two, and then three strikes land in a row. The first puts the
    /// candle out, and the other two must neither bring another attack nor shorten the new candle:
    /// hp falls once, 20 to 13, and the count is back at 2.
    /// </summary>
    [Fact]
    public void A_candle_that_is_out_brings_one_attack_however_many_strikes_land()
    {
        using var game = Against(hp: 100, atk: 7, turn: 2).Begin(1);
        game.Miss();

        game.Match(CardType.SWORD_ARROW_MAGIC);
        game.Wait(3.5);

        Assert.Equal((13, 2), (game.Battle.hp, game.Battle.turnCount));
    }

    /// <summary>
    /// All three rounds use the same monster with 4 hp. The strikes together do 15, far more than
    /// it has, yet the surplus must not reach the next one: round 2 begins with its full 4 hp and 9
    /// turns, and doesn't run on to round 3.
    /// </summary>
    [Fact]
    public void Several_strikes_bring_one_monster_to_sleep_and_the_next_one_comes()
    {
        using var game = Against(hp: 4, turn: 9, more: """ "1mon2": 1, "1mon3": 1, """).Begin(1);

        game.Match(CardType.SWORD_ARROW_MAGIC);
        game.Until(() => game.Battle.round == 2);
        // Until stops as soon as round is 2, so this catches the newcomer still off to the side.
        // Drawn in its place first, it would flash there before walking in.
        Assert.InRange(game.Battle.monster!.characterControl!.Object.Find("Look")!.Position.X, 2, 4); // on its way in from its first frame on
        game.Wait(2);

        Assert.Equal((2, 4, 9, GameState.PLAYING), (game.Battle.round, game.Battle.monsterHp, game.Battle.turnCount, game.State));
        // The sleeping monster must have been removed from the shared place, or two would stand
        // there.
        Assert.Single(game.Battle.monsterPos.Children);
    }

    /// <summary>
    /// The candle is put out twice, once beside the monster with no hp and once beside its
    /// successor. Only the second may cost 7 hp, so 13 shows both that the first was ignored and
    /// that it didn't block the next attack.
    /// </summary>
    [Fact]
    public void A_candle_that_ran_out_beside_a_sleeping_monster_is_not_missing_to_the_next()
    {
        using var game = Against(hp: 100, atk: 7, turn: 2, more: """ "1mon2": 1, """).Begin(1);
        game.Run.Do(() => game.Battle.monsterHp = 0);
        // Lets the monster begin to fall asleep, while round 2 has not come yet.
        game.Wait(0.8);
        game.Run.Do(() => game.Battle.turnCount = 0);
        game.Until(() => game.Battle.round == 2);

        game.Run.Do(() => game.Battle.turnCount = 0);
        game.Wait(1.2);

        Assert.Equal((13, 2), (game.Battle.hp, game.Battle.turnCount));
    }

    /// <summary>While a battle rests no candle is lit, but a monster that falls asleep makes room for the next one.</summary>
    [Fact]
    public void A_new_candle_for_one_monster_is_not_for_the_next()
    {
        using var game = new CardGame("""{"levelMax":3}""").Begin(3);
        // Both reach zero in one step, so a new candle and a change of monster are due at the same
        // time when the pause begins.
        game.Run.Do(() => (game.Battle.turnCount, game.Battle.monsterHp) = (0, 0));
        game.Tap("Pause");
        game.Until(() => game.Battle.round == 2);

        // A candle still owed to the first monster could be lit now. It must not be, or the second
        // monster would get 5 turns instead of its own 3.
        game.Tap("GoOn");
        game.Wait(2);

        Assert.Equal(3, game.Battle.turnCount); // the one before had five
    }

    /// <summary>
    /// With atk 0 no blow can end the battle, and 500 hp are more than the board's pairs can take
    /// away, so it runs until no cards are left. One turn per candle brings the monster's trick as
    /// often as possible. Only the id differs between the cases.
    /// </summary>
    [Theory]
    [InlineData(9)]
    [InlineData(100)]
    [InlineData(200)]
    public void Great_monsters_have_a_trick_for_every_board(int monster)
    {
        using var game = Against(hp: 500, atk: 0, turn: 1, isGreat: true, id: monster).Begin(1);
        while (!game.IsOver)
        {
            // A pair whose cards can be turned; else two others.
            var free = game.Battle.listCardActive.FindAll(card => card.CanBePicked);
            // X2 is single and so can't form a group of its own here. When no pair is free, for
            // instance because of ice, two other cards are turned to let turns pass. With fewer
            // than two free cards the round only waits.
            var pair = free.GroupBy(card => card.type).FirstOrDefault(same => same.Count() > 1)?.Take(2).ToArray() ?? [.. free.Take(2)];
            if (pair.Length == 2)
                game.Turn(pair[0], pair[1]);
            game.Wait(2.5);
            // Whatever the trick did to the board, each kind but X2 must still have exactly two
            // cards, since a lone card could not be matched.
            Assert.DoesNotContain(game.Battle.listCardActive.GroupBy(card => card.type), same => same.Key != CardType.X2 && same.Count() != 2);
        }

        Assert.Equal(GameState.LOSE, game.State); // nothing is left to turn
    }

    /// <summary>
    /// Starts the change of places 0.05 seconds after the turn back has begun, so both animations
    /// run on one card. Afterwards it must show the picture of RED at full scale, not the face of
    /// HP or a half-turned side.
    /// </summary>
    [Fact]
    public void A_card_that_changes_places_while_it_is_turned_lies_there_like_all_others()
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        var card = game.Cards(CardType.HP)[0];
        game.Touch(card);
        game.Wait(0.3);

        game.Run.Do(card.DownFace);
        game.Wait(0.05);
        game.Run.Do(card.ChangePosEffect);
        game.Wait(1.2);

        Assert.Equal((game.Run.Newest<GameDefine>()!.GetCardModuleByType(CardType.RED)!.sprite, Vector3.One), (card.render.art, card.side.Scale));
    }

    /// <summary>
    /// Each of two cards starts with ice level 4. The new candle takes one, the first miss another,
    /// which leaves 2, and two more misses bring it to 0. Nine turns keep the candle from running
    /// out again and freezing more.
    /// </summary>
    [Fact]
    public void Frozen_cards_thaw_with_the_turns()
    {
        using var game = Against(hp: 500, atk: 0, turn: 9, isGreat: true, id: 100).Begin(1);
        game.Run.Do(() => game.Battle.turnCount = 0);
        game.Wait(0.7);
        Assert.Equal([4, 4], game.Battle.listIceCard.Select(card => card.iceCardLevel));

        game.Wait(0.5); // the candle is new: that is a turn, too
        game.Miss();
        Assert.Equal([2, 2], game.Battle.listIceCard.Select(card => card.iceCardLevel));
        game.Miss();
        game.Miss();
        Assert.Empty(game.Battle.listIceCard);
        // The list and the level on each card are separate records of the ice, so both have to be
        // cleared.
        Assert.True(game.Battle.listCardActive.TrueForAll(card => card.iceCardLevel == 0));
    }

    /// <summary>
    /// Checks both orders. A strike that lands after the hero has lost must not turn the loss into
    /// a win or open a level, and hp below zero settles at 0. Once the monster's hp is 0 the win
    /// stands, even if the hero's hp drops before or after it is announced.
    /// </summary>
    [Fact]
    public void What_was_won_or_lost_first_counts()
    {
        using var game = Against(hp: 1, turn: 9).Begin(1);
        game.Match(CardType.SWORD_1); // his strike is on its way
        game.Run.Do(() => game.Battle.hp = -1);
        game.Wait(4);
        Assert.Equal((GameState.LOSE, 1, 0), (game.State, game.Save.levelMax, game.Battle.hp));

        using var other = Against(hp: 1, turn: 9).Begin(1);
        other.Match(CardType.SWORD_1);
        other.Until(() => other.Battle.monsterHp == 0);
        other.Run.Do(() => other.Battle.hp = -1); // its last blow
        other.Until(() => other.State == GameState.WIN);
        other.Run.Do(() => other.Battle.hp = -1);
        Assert.Equal(GameState.WIN, other.State);
    }

    /// <summary>
    /// A strike already on its way still lands during the pause. The win must then take the place
    /// of the pause popup, and the clock stays held.
    /// </summary>
    [Fact]
    public void A_battle_that_is_decided_while_it_rests_shows_only_how_it_ended()
    {
        using var game = Against(hp: 1, turn: 9).Begin(1);
        game.Match(CardType.SWORD_1); // his strike is on its way
        game.Tap("Pause");

        game.Until(() => game.State == GameState.WIN);
        game.Wait(1);

        Assert.Equal((false, true, true), (game.Battle.pausePopup.Shown, game.Battle.winPopup.Shown, game.Run.Clock.IsHeld));
    }

    /// <summary>
    /// The first table names a monster that has no data, the second has no entry for level 1. In
    /// both the battle scene must give up and log the reason instead of leaving the child in it.
    /// </summary>
    [Theory]
    [InlineData("""{ "1mon1": 77 }""", "there is no monster 77")]
    [InlineData("""{ "2mon1": 1 }""", "Khong ton tai 1mon1")]
    public void A_level_that_cannot_be_played_leads_back_to_the_map(string levels, string told)
    {
        using var game = new CardGame(files: ("data/datalevels", levels));
        game.Run.Open(LoadSceneFading.Levels);
        game.Tap("Level1");

        // The battle has to be seen first. The game is still on the map here, so waiting only for
        // the map would succeed at once.
        game.Until(() => game.Run.Scenes.Current.Name == LoadSceneFading.Battle);
        game.Until(() => game.Run.Scenes.Current.Name == LoadSceneFading.Levels);

        Assert.Contains(game.Run.Log.Lines, line => line.Contains(told));
    }

    /// <summary>
    /// Level and levelMax must be equal for a win to count as the first, and 15 is the last level:
    /// winning it opens nothing and brings no coin. Stars follow the hp left, 20 for three, 12 for
    /// two, 5 for one and 0 for none.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 20, 2, 1, 3)]
    [InlineData(1, 1, 12, 2, 1, 2)]
    [InlineData(1, 1, 5, 2, 1, 1)]
    [InlineData(1, 1, 0, 2, 1, 0)]
    [InlineData(14, 14, 20, 15, 1, 3)]
    [InlineData(15, 15, 20, 15, 0, 3)]
    [InlineData(3, 9, 20, 9, 0, 3)] // won before
    public void The_first_win_opens_the_next_level_and_brings_a_coin(int level, int levelMax, int hp, int opened, int coins, int stars)
    {
        using var game = new CardGame($$"""{"levelMax":{{levelMax}}}""").Begin(level);
        game.Run.Do(() =>
        {
            // Hp and state are in place before the popup is shown, so that it opens on a finished
            // win with the hp of this case.
            game.Battle.hp = hp;
            DeckvaleGameManager.gameState = GameState.WIN;
            game.Battle.winPopup.Shown = true;
        });
        game.Wait(2);

        Assert.Equal((opened, coins), (game.Save.levelMax, game.Save.coin));
        Assert.Equal(stars, game.Run.Get<WinPopupControl>("Won").listStars.Count(star => star.IsActive));
        game.Tap("Next");
        game.Tap("Next"); // a child in a hurry
        game.Wait(1.2);
        // Two taps may lead only one level further. For level 15 the comparison expects false, as
        // there is no level 16 to go to.
        Assert.Equal(level < opened, game.Battle.tLevel.text == $"Level {level + 1}");
    }

    /// <summary>The coin that it is for falls only after the stars.</summary>
    [Theory]
    [InlineData(0.8)]
    [InlineData(1.7)] // it would come while the curtain falls
    public void Whoever_plays_on_at_once_has_his_gift_in_the_next_battle(double seconds)
    {
        // The two times leave the win popup before the gift has come, so it must not be lost but
        // appear over level 2, after which the battle still starts.
        using var game = new CardGame().Begin(1);
        game.Run.Preferences.Set(" MiniGameReward", "1");
        game.Run.Preferences.Set(" CurrentRewardID", "89");
        game.Run.Do(() =>
        {
            DeckvaleGameManager.gameState = GameState.WIN;
            game.Battle.winPopup.Shown = true;
        });
        game.Wait(seconds);
        game.Tap("Next");

        game.Until(() => game.Run.Root.Find("RewardScreen")!.IsActive);
        Assert.Equal("Level 2", game.Battle.tLevel.text);
        game.Until(() => game.State == GameState.PLAYING);
    }

    /// <summary>Three levels were won in one visit, which brought one gift, and then the shop took all coins.</summary>
    [Theory]
    [InlineData(LoadSceneFading.Levels)]
    [InlineData(LoadSceneFading.Battle)]
    public void A_gift_is_for_the_levels_that_were_won_and_not_for_the_coins_that_are_left(string place)
    {
        // Level 4 means three levels won. Their three coins are spent, 1 + 2 for 6 strength, so a
        // count based on coins would find nothing to reward.
        using var game = new CardGame("""{"levelMax":4,"coin":0,"atkAdd":6}""");
        foreach (var (key, value) in new[] { ("MiniGameReward", "1,2,3"), ("CurrentRewardID", "89,184,107"), ("Card battle_LastSave", "1") })
            game.Run.Preferences.Set($" {key}", value);
        // The battle scene is opened here without Begin, so the level has to be set by hand.
        game.Run.Do(() => DeckvaleGameManager.currentLevel = 1);
        game.Run.Open(place);

        game.Until(() => game.Run.Root.Find("RewardScreen")!.IsActive);
        // The mark moves from 1 to 2, not to 3: one visit hands out one gift, even if more are
        // due.
        Assert.Equal("2", game.Run.Preferences.GetText(" Card battle_LastSave"));
    }

    /// <summary>
    /// Nine coins go 1 and 2 for strength, 3 for hp and 3 for strength again. The second BuyHp
    /// costs 6 with 3 left, and the last BuyAtk costs 4 with none left, so both must change
    /// nothing. That leaves strength 9, hp 5 and the prices 6 and 4.
    /// </summary>
    [Fact]
    public void Each_piece_in_the_shop_costs_more_than_the_last()
    {
        using var game = new CardGame("""{"levelMax":9,"coin":9}""");
        game.Run.Open(LoadSceneFading.Levels);
        game.Tap("Coins");
        game.Wait(0.6);
        var shop = game.Run.Get<ShopControl>("Shop");
        Assert.Equal((GameState.SHOPPING, 3, 1), (game.State, shop.hpPrice, shop.atkPrice));

        foreach (var ware in new[] { "BuyAtk", "BuyAtk", "BuyHp", "BuyHp", "BuyAtk", "BuyAtk" })
            game.Tap(ware);

        Assert.Equal(new DataSaveModule { levelMax = 9, coin = 0, hpAdd = 5, atkAdd = 9, isSoundOn = false, isMusicOn = false }, game.Save);
        Assert.Equal((6, "$ 4", "$ 0"), (shop.hpPrice, shop.tAtkPrice.text, game.Run.Get<Label>("CoinText").text));
        game.Tap("ShopClose");
        game.Wait(0.2);
        // The shop is opened again 0.2 seconds after it was closed, and the earlier closing must
        // not hide it later.
        game.Tap("Coins"); // on second thoughts
        game.Wait(1);
        Assert.True(shop.Object.IsActive && shop.panel.IsOpen);
        game.Tap("ShopClose");
        // The tuple is evaluated from left to right: the state is read on the map before Begin
        // starts level 2. There hp is 20 + 5 = 25, and the card's own value is 8, since 8 + 9 + 2
        // = 19.
        Assert.Equal((GameState.SELECT_LEVEL, 26, 19), (game.State, game.Begin(2).Battle.hp + 1, game.Cards(CardType.MAGIC_3)[0].cardModule.value + game.Save.atkAdd + 2));
    }

    /// <summary>
    /// An empty save simply begins anew. One with a wrong type or cut-off text does so too, but its
    /// text is first kept under a second key. Version3 is stored under number 2, because the
    /// versions count from 0.
    /// </summary>
    [Theory]
    [InlineData("", 1, true)]
    [InlineData("""{"levelMax":4,"coin":2}""", 4, false)]
    [InlineData("""{"levelMax":"many"}""", 1, true)]
    [InlineData("[3", 1, true)]
    public void A_save_that_cannot_be_read_is_kept_and_the_child_begins_anew(string stored, int levelMax, bool isSoundOn)
    {
        using var game = new CardGame(stored, version: MinigamesVersion.Version3);

        Assert.Equal((levelMax, isSoundOn), (game.Save.levelMax, game.Save.isSoundOn));
        // Works only for these cases: the one readable save leaves out the sound switches, which
        // reads as off, while a new save has them on.
        var isBroken = stored != "" && isSoundOn;
        Assert.Equal(isBroken ? stored : "", game.Run.Preferences.GetText("_MatchGameData_2_unreadable"));
        if (stored == "" || isBroken)
            Assert.Equal("""{"levelMax":1,"coin":0,"hpAdd":0,"atkAdd":0,"isSoundOn":true,"isMusicOn":true}""", game.Run.Preferences.GetText("_MatchGameData_2"));
    }

    /// <summary>
    /// LOSE is tried as well as PLAYING, because staying must bring back the state from before the
    /// question and not simply resume play.
    /// </summary>
    [Fact]
    public void Whoever_is_asked_whether_he_goes_home_and_stays_finds_all_as_it_was()
    {
        using var game = Against(hp: 100, turn: 9).Begin(1);
        foreach (var state in new[] { GameState.PLAYING, GameState.LOSE })
        {
            game.State = state;
            game.Run.Do(game.Run.Get<MinigamesUIManager>("Exit").DisplayExitPanel);
            Assert.Equal(GameState.PAUSING, game.State);
            game.Tap("Stay");
            Assert.Equal(state, game.State);
        }
    }

    /// <summary>
    /// One tap silences both sources, though they start at different volumes, changes the picture
    /// of the switch and writes both flags to the stored save.
    /// </summary>
    [Fact]
    public void One_switch_is_for_all_that_sounds_and_is_kept()
    {
        using var game = new CardGame();
        game.Wait(0.1);
        var sounds = game.Run.Newest<AudioManager>()!;
        Assert.Equal((1, 0.5f, true), (sounds.AS_SOUND.volume, sounds.AS_MUSIC.volume, sounds.IsPlaying(AudioClipType.overture)));

        game.Tap("SoundSwitch");

        Assert.Equal((0, 0, sounds.sprSoundOff), (sounds.AS_SOUND.volume, sounds.AS_MUSIC.volume, game.Run.Get<Sign>("SoundSwitch").art));
        Assert.EndsWith("\"isSoundOn\":false,\"isMusicOn\":false}", game.Run.Preferences.GetText("_MatchGameData_0"));
    }

    [Theory]
    [InlineData(MinigamesVersion.Version1, "cards-1")]
    [InlineData(MinigamesVersion.Version4, "cards-4")]
    [InlineData(MinigamesVersion.Version5, "cards-5")]
    public void Each_version_has_cards_of_its_own(MinigamesVersion version, string file)
    {
        using var game = new CardGame(version: version);
        var define = game.Run.Newest<GameDefine>()!;

        // Only the prefix of the expected file is cut off, so a picture from another version's
        // file keeps its path and fails the comparison. The order is that of listCard, with the
        // boss button added last.
        Assert.Equal(
            ["x2", "shield", "hp", "sword-1", "sword-2", "sword-3", "arrow-1", "arrow-2", "arrow-3", "magic-1", "magic-2", "magic-3", "sword-arrow-magic", "ice", "dirty", "red", "boss-open"],
            define.listCard.Select(module => module.sprite!).Append(define.sprLevelButtonBossOpen).Select(picture => $"{picture}".Replace($"minigames/card-battle/{file}#", "")));
    }

    [Fact]
    public void A_battle_that_waits_for_the_child_leaves_no_garbage()
    {
        using var game = new CardGame("""{"levelMax":5}""").Begin(1);

        Assert.Equal(0, game.Run.Garbage());
    }

    /// <summary>Level 1 with one monster.</summary>
    private static CardGame Against(int hp, int atk = 1, int turn = 5, bool isGreat = false, int id = 1, string more = "") => new("""{"levelMax":1}""", files:
    [
        ("data/datalevels", $$"""{ {{more}} "1mon1": {{id}} }"""),
        ("data/datamonster", $$"""{ "1HP{{id}}": {{hp}}, "1Atk{{id}}": "{{atk}}", "1TNum{{id}}": {{turn}}, "1PowerTurn{{id}}": "{{(isGreat ? "yes" : "no")}}", "1Spriter{{id}}": "slime", "1Audio{{id}}": "ene_slime" }"""),
    ]);
}
