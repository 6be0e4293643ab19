#pragma once
#include "game/tables/Table.h"

// The game's tuning: row 1. Each test group can have its own. Times are seconds unless another unit is named.
struct VTableGameConfig : Table {
    COLUMNS(
        "game_config", ID_ID, ID_ITEM_RECOMMEND_MIN, ID_ITEM_RECOMMEND_MAX, ID_M3_LEVEL_REWARD_STANDARD,
        ID_M3_RES_STEP_LINE_H, ID_M3_RES_STEP_LINE_V, ID_M3_RES_STEP_BOMB, ID_M3_LINE_H_REWARD_COIN,
        ID_M3_LINE_V_REWARD_COIN, ID_M3_BOMB_REWARD_COIN, ID_M3_SQUARE_ERASE_REWARD_COIN, ID_M3_COLOR_ERASE_REWARD_COIN,
        ID_M3_MAX_ENERGY, ID_M3_ENERGY_NUM, ID_M3_ENERGY_OPEN_LEVEL, ID_M3_LIMIT_COMBINE_MAX, ID_ITEM_RANDOM_NUM,
        ID_M3_BUY_STEP_NUM, ID_M3_BUY_TIME_NUM, ID_M3_ENERGY_BOMB_CAPACITY, ID_M3_4_ELEMENTS_CHANGE,
        ID_M3_5_ELEMENTS_CHANGE, ID_M3_6_ELEMENTS_CHANGE, ID_M3_COIN_LEVEL_MULTIPLY_START,
        ID_M3_COIN_LEVEL_MULTIPLY_RATIO_1, ID_M3_COIN_LEVEL_MULTIPLY_GEM_1, ID_M3_COIN_LEVEL_MULTIPLY_RATIO_2,
        ID_M3_COIN_LEVEL_MULTIPLY_GEM_2, ID_M3_COIN_LEVEL_COIN_VALUE, ID_M3_DIFFICULTY_OPEN_LEVEL,
        ID_STAGE_BOOSTER_CHANGE_TICKET, ID_AIRPLANE_CHANGE_COIN, ID_AIRPLANE_CHANGE_TICKET, ID_M3_DROP_WEIGHT_RATIO_1,
        ID_M3_DROP_WEIGHT_RATIO_2, ID_M3_DROP_WEIGHT_RATIO_3, ID_REMIND_BOOSTER_MOVES_LEFT, ID_MASTER_LV_GROUP,
        ID_PRE_BOOSTER_RV_ID_1, ID_PRE_BOOSTER_RV_ID_2, ID_PRE_BOOSTER_RV_ID_3, ID_M3_STEP_REMIND,
        ID_PRE_BOOSTER_REMIND_CD, ID_BG_REPEAT_LEVEL, ID_BG_DEFAULT_RES, ID_FAIL_CONDITION_STEP_RATE,
        ID_PRE_DOUBLE_BOMB_CONSUME_RATIO, ID_PRE_LINE_ERASE_CONSUME_RATIO, ID_PRE_COLOR_ERASE_CONSUME_RATIO,
        ID_IN_SHUFFLE_CONSUME_RATIO, ID_M3_DROP_WEIGHT_RATIO_GROUP_1, ID_M3_DROP_WEIGHT_RATIO_GROUP_2,
        ID_M3_DROP_WEIGHT_RATIO_GROUP_3, ID_MAX_ENERGY, ID_PER_ENERGY_RECOVER_CD, ID_REFILL_ENERGY_PRICE,
        ID_ENTER_M3_ENERGY, ID_SUCCESS_M3_ENERGY, ID_ENTER_LIFE, ID_LEVEL_CHEST_UNLOCK_LV,
        ID_FRIEND_EVERYDAY_ENERGY_LIMIT, ID_INIT_COIN, ID_INIT_GEM, ID_HIDE_UI_UNLOCK_FUR_GROUP,
        ID_WEEKLY_CH_RESTART_GEM, ID_WEEKLY_CH_PLAY_START_LEVEL, ID_WEEKLY_CH_START_MOVES,
        ID_WEEKLY_CH_PLAY_RESTART_GEM, ID_WEEKLY_CH_MOVES_RCV_NUM, ID_WEEKLY_CH_STAGE_CLEAR_NUM,
        ID_WEEKLY_CH_RESET_IS_OPEN, ID_RANK_START_LEVEL, ID_DAILY_QUEST_UI_DISPLAY, ID_WEEKLY_CH_PRE_BOOSTER_CD,
        ID_BEAT_LEVEL_NEWER_LV, ID_BEAT_LEVEL_NEWER_NUM, ID_BEAT_LEVEL_NEWER_CHEST, ID_BEAT_LEVEL_NEWER_CD,
        ID_HARD_LEVEL_EXTRA_GEM, ID_SUPER_HARD_LEVEL_EXTRA_GEM, ID_ALBUM_ICON_SHOW_LEVEL, ID_BEGINNER_LEVEL,
        ID_BEGINNER_PACK_IAP_ID, ID_BEGINNER_PACK_OPEN_LEVEL, ID_BEGINNER_PACK_REQUIRE_LEVEL,
        ID_BEGINNER_PACK_POP_LEVEL, ID_BEGINNER_PACK_RECOMMEND_LEVEL, ID_BEGINNER_PACK_POP_CD,
        ID_BEGINNER_PACK_POP_ENERGY_NUM, ID_PACK_CONTINUE_LEVEL, ID_CONSTANT_WIN_NEWER_LV, ID_CONSTANT_WIN_NEWER_TIME,
        ID_CONSTANT_WIN_NEWER_CD, ID_CONSTANT_WIN_NEWER_LV_MAX, ID_CONSTANT_WIN_MIN_TIME, ID_BEGINNER_EVENT_CD,
        ID_BEGINNER_EVENT_REWARD, ID_BEGINNER_PACK_RECOMMEND_FAILTIMES, ID_TOURNAMENT_RACE_LIMITED_POINT,
        ID_PACKAGE_NOTICE_LEAST_TIME, ID_PACKAGE_NOTICE_TIME, ID_EVENT_NEWER_COMMON_CD, ID_UNPAY_PACK_CD,
        ID_REPAY_PACK_CD, ID_ANIMATION_CD, ID_RECOMMEND_FRIEND_DISPLAY_NUM, ID_RECOMMEND_FRIEND_CD, ID_FRIEND_MAX_NUM,
        ID_FRIEND_ENERGY_PER_DAY_NUM, ID_BRAND_SHOW_LEVEL, ID_BRAND_UNLOCK_LEVEL, ID_BRAND_FIRST_JION_GIFT,
        ID_BRAND_CREAT_GEM, ID_BRAND_CHANGE_LEVEL_PER_GEAR, ID_BRAND_MEMBER_MAX, ID_RECOMMEND_BRAND_NUM,
        ID_BRAND_ENERGY_COOLDOW, ID_BRAND_EVERYDAY_ENERGY_LIMIT, ID_BRAND_ENERGY_LIMIT, ID_BATTLE_PASS_GEM_GET_NUM,
        ID_BATTLE_PASS_GEM_SEND_NUM, ID_FESTIVAL_GIFT_WEIGHT_BOOSTER, ID_FESTIVAL_GIFT_WEIGHT_CURRENCY,
        ID_FESTIVAL_GIFT_NUM_CURRENCY, ID_FESTIVAL_GIFT_WEIGHT_GEM, ID_FESTIVAL_GIFT_NUM_GEM, ID_HARD_LEVEL_EXTRA_COIN,
        ID_SUPER_HARD_EXTRA_COIN, ID_HARD_LEVEL_EXTRA_FESTIVAL_COIN, ID_SUPER_HARD_LEVEL_EXTRA_FESTIVAL_COIN,
        ID_LEVEL_GROUP_1, ID_LEVEL_GROUP_2, ID_LEVEL_GROUP_3, ID_LEVEL_GROUP_4, ID_LEVEL_GROUP_5,
        ID_TOURNAMENT_INTERVAL_TIME, ID_M3_FESTIVAL_BONUS_LEVEL_1, ID_M3_FESTIVAL_RATE_LEVEL_1,
        ID_M3_FESTIVAL_BONUS_LEVEL_2, ID_M3_FESTIVAL_RATE_LEVEL_2, ID_WEEKEND_REWARD_VIDEO, ID_DEFAULT_EVENT_ID_1,
        ID_DEFAULT_EVENT_ID_2, ID_RACE_INTERVAL_TIME, ID_PLAYER_BACK_LEVEL, ID_PLAYER_BACK_TIME, ID_PLAYER_BACK_CHEST,
        ID_PLAYER_BACK_BEAT_LEVEL_ID, ID_PLAYER_BACK_EVENT_TIME, ID_COLLECTION_COOKING_RED_BEGIN_NUM,
        ID_BAKE_CAKE_FINISH_REWARD_TIMES, ID_BAKE_CAKE_KNIFE_NUM, ID_BATTLE_PASS_LEVEL_CREDIT_1,
        ID_BATTLE_PASS_LEVEL_CREDIT_2, ID_BATTLE_PASS_LEVEL_CREDIT_3, ID_RETURN_COIN_CD, ID_INVITE_RETURNER_LEVEL,
        ID_BATTLE_PASS_NOT_RECOMMEND_MIN_TIME, ID_LEVEL_SCORE_HARD_LEVEL_1, ID_LEVEL_SCORE_HARD_LEVEL_2,
        ID_LEVEL_SCORE_HARD_LEVEL_3, ID_ELITE_LEVEL_UNREPEAT, ID_TIPS_STAY_TIME, ID_SHOW_AD_LEVEL, ID_SHOW_BANNER_LEVEL,
        ID_INTERSTITIAL_ADS_BACKSTAGE_CD, ID_PURCHASE_REMOVE_ADS, ID_VIDEO_ADS_REWARD_COIN, ID_REMOVE_ADS_GUIDE_CD,
        ID_VIDEO_ADS_REDUCE_NUM, ID_VIDEO_ADS_REDUCE_RATIO, ID_FB_GEM_REWARD, ID_FB_LOGIN_GUIDE, ID_FIRST_RATE_LEVEL,
        ID_RATE_US_CD, ID_RATE_REWARD_COIN, ID_SHARE_RESOURCE_VERSION, ID_SHARE_WIN_CONSTANT_CD,
        ID_RECOMMEND_UPDATE_GUIDE, ID_INTERSTITIAL_ADS_CHANGE_ROOM_CD, ID_ABTEST_VERSION,
        ID_MAIL_FURNITURE_EXCHANGE_COIN, ID_NOTIFICATION_REQUEST_LEVEL, ID_NOTIFICATION_REQUEST_CD_1,
        ID_NOTIFICATION_REQUEST_CD_2, ID_NOTIFICATION_REQUEST_CD_3, ID_RATE_SUCCESS_CD, ID_M3_ANIMATION_SKIP_OPEN_LEVEL,
        ID_EXCHANGE_5GEMS_SEC, ID_EXCHANGE_RV_SEC, ID_CLOSE_GAME_START_DIALOG_LEVEL, ID_ADS_VIDEO_INTERNAL,
        ID_PETTY_PAID, ID_DOWNLOAD_SLOU_MAIN, ID_DOWNLOAD_SLOU_FESTIVAL, ID_REDEEM_CODE_LV, ID_REDEEM_CODE_REDPOING_LV,
        ID_MEM_DAILY_SALE_CHEST, ID_MEM_DAILY_SALE_OFF, ID_MEM_DAILY_SALE_MAX, ID_MAX_ENERGY_MEMBERSHIP,
        ID_MEMBERSHIP_POP_LEVEL, ID_MOBILE_BIND_REWARD_GEM, ID_PLAYER_CARD_RED, ID_INVITE_SINGLE_REWARD_NUM,
        ID_INVITED_REWARD_NUM, ID_INVITE_SUCCESS_MAX_TIME, ID_INVITE_NEWER_OPEN_LEVEL, ID_REAL_NAME_REWARD,
        ID_GAME_TIME_NORMAL, ID_GAME_TIME_HOLIDAY, ID_GIFT_MONEY_VIDEO_CD, ID_GIFT_MONEY_VIDEO_DAY_NUM,
        ID_KOI_JOIN_REWARD, ID_LOTTERY_KOI_DRAW_TIME, ID_LOST_LEVEL_TRANS_DAY, ID_LOST_LEVEL_CONFIRM_DAYS,
        ID_LOST_LEVEL_NOTIFICATION_DAYS, ID_RECOMMEND_UPDATE_LEVEL, ID_MEMBER_CARD_RECOMMEND_MAX_TIME,
        ID_MEMBER_CARD_RECOMMEND_LV, ID_NOTIFICATION_REQUEST_PASS_LEVEL, ID_M3_SETTING_BACK_INVALID_LEVEL,
        ID_M3_ANIMATION_SHOW_LEVEL, ID_IDFA_REQUEST_RV_CD, ID_ANNUAL_REVIEW_REWARD, ID_LAST_VERSION_LEVEL_LIMIT,
        ID_GAME_TIME_START, ID_GAME_TIME_END, ID_PALACE_NOTIFICATION_END_DAYS, ID_PALACE_COUNTDOWN_SHOW,
        ID_PALACE_ENERGY_MAX, ID_PALACE_ENERGY_COST, ID_PALACE_ENERGY_BUY, ID_PALACE_STORY_CD, ID_PALACE_EXTRA_KEY_CD,
        ID_PALACE_EXTRA_REFRESH_NUM, ID_NOTIFICATION_PALACE_DAILY_1, ID_NOTIFICATION_PALACE_DAILY_2,
        ID_PALACE_NEWPLAYER_EVENT_END_CD, ID_PALACE_QUEST_ESEY, ID_PALACE_QUEST_NORMAL, ID_PALACE_QUEST_HARD,
        ID_PALACE_TICKET_COST_GEM, ID_PALACE_TICKET_BUY_NUM, ID_PALACE_TICKET_BUY_MIN, ID_PALACE_TICKET_BUY_MAX,
        ID_M3_SPEED, ID_PALACE_PACK_NEWPLAYER_LEVEL, ID_PALACE_PACK_NEWPLAYER_MIN_TIME, ID_HISTORY_MAX_PAY,
        ID_PAY_ACTIVE_DAY, ID_CHANGE_NAME_TIPS_LEVEL, ID_EXCHANGE_GIFT_TIPS_LEVEL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        int ItemRecommendMin = cell(ID_ITEM_RECOMMEND_MIN);  // unused
        int ItemRecommendMax = cell(ID_ITEM_RECOMMEND_MAX);  // unused
        // the coins for specials are those of a level with so many basic coins; on others they scale with theirs
        int M3LevelRewardStandard = cell(ID_M3_LEVEL_REWARD_STANDARD);
        int M3ResStepLineH = cell(ID_M3_RES_STEP_LINE_H);        // weight among the specials of the bonus time
        int M3ResStepLineV = cell(ID_M3_RES_STEP_LINE_V);        // weight among the specials of the bonus time
        int M3ResStepBomb = cell(ID_M3_RES_STEP_BOMB);           // weight among the specials of the bonus time
        int M3LineHRewardCoin = cell(ID_M3_LINE_H_REWARD_COIN);  // coins when set off in the bonus time
        int M3LineVRewardCoin = cell(ID_M3_LINE_V_REWARD_COIN);  // coins when set off in the bonus time
        int M3BombRewardCoin = cell(ID_M3_BOMB_REWARD_COIN);     // coins when set off in the bonus time
        int M3SquareEraseRewardCoin = cell(ID_M3_SQUARE_ERASE_REWARD_COIN);  // coins when set off in the bonus time
        int M3ColorEraseRewardCoin = cell(ID_M3_COLOR_ERASE_REWARD_COIN);    // coins when set off in the bonus time
        int M3MaxEnergy = cell(ID_M3_MAX_ENERGY);                            // fills the energy bar
        int M3EnergyNum = cell(ID_M3_ENERGY_NUM);                            // rockets of a full bar
        int M3EnergyOpenLevel = cell(ID_M3_ENERGY_OPEN_LEVEL);
        int M3LimitCombineMax = cell(ID_M3_LIMIT_COMBINE_MAX);  // specials that end the bonus time's matching
        // boosters of a continue are placed side by side only when they are more than this
        int ItemRandomNum = cell(ID_ITEM_RANDOM_NUM);
        int M3BuyStepNum = cell(ID_M3_BUY_STEP_NUM);  // moves of a continue
        int M3BuyTimeNum = cell(ID_M3_BUY_TIME_NUM);  // seconds of a continue
        int M3EnergyBombCapacity = cell(ID_M3_ENERGY_BOMB_CAPACITY);
        // protection: colors that fall more often on a level of 4 colors
        int M34ElementsChange = cell(ID_M3_4_ELEMENTS_CHANGE);
        int M35ElementsChange = cell(ID_M3_5_ELEMENTS_CHANGE);  // colors that fall more often on a level of 5 colors
        int M36ElementsChange = cell(ID_M3_6_ELEMENTS_CHANGE);  // colors that fall more often on a level of 6 colors
        // level from which coin levels offer more coins for gems
        int M3CoinLevelMultiplyStart = cell(ID_M3_COIN_LEVEL_MULTIPLY_START);
        COLUMN_GROUP(int, M3CoinLevelMultiplyRatio, 2, ID_M3_COIN_LEVEL_MULTIPLY_RATIO_1, 2);
        COLUMN_GROUP(int, M3CoinLevelMultiplyGem, 2, ID_M3_COIN_LEVEL_MULTIPLY_GEM_1, 2);
        int M3CoinLevelCoinValue = cell(ID_M3_COIN_LEVEL_COIN_VALUE);  // coins for a coin piece
        int M3DifficultyOpenLevel = cell(ID_M3_DIFFICULTY_OPEN_LEVEL);
        // weekly challenge: every n-th special of the bonus time gives a ticket
        int StageBoosterChangeTicket = cell(ID_STAGE_BOOSTER_CHANGE_TICKET);
        int AirplaneChangeCoin = cell(ID_AIRPLANE_CHANGE_COIN);
        int AirplaneChangeTicket = cell(ID_AIRPLANE_CHANGE_TICKET);
        // protection by plays: how much more often, as a fraction
        COLUMN_GROUP(float, M3DropWeightRatio, 3, ID_M3_DROP_WEIGHT_RATIO_1, 1);
        int RemindBoosterMovesLeft = cell(ID_REMIND_BOOSTER_MOVES_LEFT);  // moves left when boosters are hinted at
        std::string MasterLvGroup = cell(ID_MASTER_LV_GROUP);             // levels to play when all are won: "7;8"
        // boosters that a video may give; empty: none
        COLUMN_GROUP(std::string, PreBoosterRvId, 3, ID_PRE_BOOSTER_RV_ID_1, 1);
        int M3StepRemind = cell(ID_M3_STEP_REMIND);  // moves left when the counter warns
        int PreBoosterRemindCd = cell(ID_PRE_BOOSTER_REMIND_CD);
        int BgRepeatLevel = cell(ID_BG_REPEAT_LEVEL);  // levels to the next background; 0: always BgDefaultRes
        std::string BgDefaultRes = cell(ID_BG_DEFAULT_RES);
        // percent of the moves used before a failure counts
        int FailConditionStepRate = cell(ID_FAIL_CONDITION_STEP_RATE);
        float PreDoubleBombConsumeRatio = cell(ID_PRE_DOUBLE_BOMB_CONSUME_RATIO);  // weight of a use in the statistics
        float PreLineEraseConsumeRatio = cell(ID_PRE_LINE_ERASE_CONSUME_RATIO);    // weight of a use in the statistics
        float PreColorEraseConsumeRatio = cell(ID_PRE_COLOR_ERASE_CONSUME_RATIO);  // weight of a use in the statistics
        float InShuffleConsumeRatio = cell(ID_IN_SHUFFLE_CONSUME_RATIO);           // weight of a use in the statistics
        // protection by statistics: percent for each color: "150;130"
        COLUMN_GROUP(std::string, M3DropWeightRatioGroup, 3, ID_M3_DROP_WEIGHT_RATIO_GROUP_1, 1);
        int MaxEnergy = cell(ID_MAX_ENERGY);
        int PerEnergyRecoverCd = cell(ID_PER_ENERGY_RECOVER_CD);
        int RefillEnergyPrice = cell(ID_REFILL_ENERGY_PRICE);  // gems
        int EnterM3Energy = cell(ID_ENTER_M3_ENERGY);          // taken at the start
        int SuccessM3Energy = cell(ID_SUCCESS_M3_ENERGY);      // given back when won
        int EnterLife = cell(ID_ENTER_LIFE);                   // energy needed to start
        int LevelChestUnlockLv = cell(ID_LEVEL_CHEST_UNLOCK_LV);
        int FriendEverydayEnergyLimit = cell(ID_FRIEND_EVERYDAY_ENERGY_LIMIT);
        int InitCoin = cell(ID_INIT_COIN);
        int InitGem = cell(ID_INIT_GEM);
        int HideUiUnlockFurGroup = cell(ID_HIDE_UI_UNLOCK_FUR_GROUP);  // unused
        int WeeklyChRestartGem = cell(ID_WEEKLY_CH_RESTART_GEM);       // price in a level's dialogs
        int WeeklyChPlayStartLevel = cell(ID_WEEKLY_CH_PLAY_START_LEVEL);
        int WeeklyChStartMoves = cell(ID_WEEKLY_CH_START_MOVES);           // moves to start with
        int WeeklyChPlayRestartGem = cell(ID_WEEKLY_CH_PLAY_RESTART_GEM);  // price in the restart dialog
        int WeeklyChMovesRcvNum = cell(ID_WEEKLY_CH_MOVES_RCV_NUM);        // moves that one recovery gives back
        int WeeklyChStageClearNum = cell(ID_WEEKLY_CH_STAGE_CLEAR_NUM);    // stage after which moves come back no more
        int WeeklyChResetIsOpen = cell(ID_WEEKLY_CH_RESET_IS_OPEN);        // 1: help explains the reset
        int RankStartLevel = cell(ID_RANK_START_LEVEL);                    // unused
        int DailyQuestUiDisplay = cell(ID_DAILY_QUEST_UI_DISPLAY);
        int WeeklyChPreBoosterCd = cell(ID_WEEKLY_CH_PRE_BOOSTER_CD);  // unused
        int BeatLevelNewerLv = cell(ID_BEAT_LEVEL_NEWER_LV);           // unused
        int BeatLevelNewerNum = cell(ID_BEAT_LEVEL_NEWER_NUM);         // unused
        int BeatLevelNewerChest = cell(ID_BEAT_LEVEL_NEWER_CHEST);     // unused
        int BeatLevelNewerCd = cell(ID_BEAT_LEVEL_NEWER_CD);           // unused
        int HardLevelExtraGem = cell(ID_HARD_LEVEL_EXTRA_GEM);
        int SuperHardLevelExtraGem = cell(ID_SUPER_HARD_LEVEL_EXTRA_GEM);
        int AlbumIconShowLevel = cell(ID_ALBUM_ICON_SHOW_LEVEL);
        int BeginnerLevel = cell(ID_BEGINNER_LEVEL);            // unused
        int BeginnerPackIapId = cell(ID_BEGINNER_PACK_IAP_ID);  // iap_store
        int BeginnerPackOpenLevel = cell(ID_BEGINNER_PACK_OPEN_LEVEL);
        int BeginnerPackRequireLevel = cell(ID_BEGINNER_PACK_REQUIRE_LEVEL);
        int BeginnerPackPopLevel = cell(ID_BEGINNER_PACK_POP_LEVEL);
        int BeginnerPackRecommendLevel = cell(ID_BEGINNER_PACK_RECOMMEND_LEVEL);
        int BeginnerPackPopCd = cell(ID_BEGINNER_PACK_POP_CD);
        int BeginnerPackPopEnergyNum = cell(ID_BEGINNER_PACK_POP_ENERGY_NUM);
        // continues offer product 101 below this level, and product 1 from it on
        int PackContinueLevel = cell(ID_PACK_CONTINUE_LEVEL);
        int ConstantWinNewerLv = cell(ID_CONSTANT_WIN_NEWER_LV);  // unused
        int ConstantWinNewerTime = cell(ID_CONSTANT_WIN_NEWER_TIME);
        int ConstantWinNewerCd = cell(ID_CONSTANT_WIN_NEWER_CD);         // unused
        int ConstantWinNewerLvMax = cell(ID_CONSTANT_WIN_NEWER_LV_MAX);  // unused
        int ConstantWinMinTime = cell(ID_CONSTANT_WIN_MIN_TIME);
        int BeginnerEventCd = cell(ID_BEGINNER_EVENT_CD);
        int BeginnerEventReward = cell(ID_BEGINNER_EVENT_REWARD);                         // chest
        int BeginnerPackRecommendFailtimes = cell(ID_BEGINNER_PACK_RECOMMEND_FAILTIMES);  // unused
        // score above which robots stay behind the player
        int TournamentRaceLimitedPoint = cell(ID_TOURNAMENT_RACE_LIMITED_POINT);
        int PackageNoticeLeastTime = cell(ID_PACKAGE_NOTICE_LEAST_TIME);  // unused
        int PackageNoticeTime = cell(ID_PACKAGE_NOTICE_TIME);
        int EventNewerCommonCd = cell(ID_EVENT_NEWER_COMMON_CD);
        int UnpayPackCd = cell(ID_UNPAY_PACK_CD);
        int RepayPackCd = cell(ID_REPAY_PACK_CD);
        int AnimationCd = cell(ID_ANIMATION_CD);
        int RecommendFriendDisplayNum = cell(ID_RECOMMEND_FRIEND_DISPLAY_NUM);
        int RecommendFriendCd = cell(ID_RECOMMEND_FRIEND_CD);
        int FriendMaxNum = cell(ID_FRIEND_MAX_NUM);
        int FriendEnergyPerDayNum = cell(ID_FRIEND_ENERGY_PER_DAY_NUM);
        int BrandShowLevel = cell(ID_BRAND_SHOW_LEVEL);
        int BrandUnlockLevel = cell(ID_BRAND_UNLOCK_LEVEL);
        int BrandFirstJionGift = cell(ID_BRAND_FIRST_JION_GIFT);
        int BrandCreatGem = cell(ID_BRAND_CREAT_GEM);
        // step of the level that a brand asks for, 1 or more
        int BrandChangeLevelPerGear = cell(ID_BRAND_CHANGE_LEVEL_PER_GEAR);
        int BrandMemberMax = cell(ID_BRAND_MEMBER_MAX);
        int RecommendBrandNum = cell(ID_RECOMMEND_BRAND_NUM);
        int BrandEnergyCooldow = cell(ID_BRAND_ENERGY_COOLDOW);
        int BrandEverydayEnergyLimit = cell(ID_BRAND_EVERYDAY_ENERGY_LIMIT);
        int BrandEnergyLimit = cell(ID_BRAND_ENERGY_LIMIT);
        int BattlePassGemGetNum = cell(ID_BATTLE_PASS_GEM_GET_NUM);
        int BattlePassGemSendNum = cell(ID_BATTLE_PASS_GEM_SEND_NUM);
        int FestivalGiftWeightBooster = cell(ID_FESTIVAL_GIFT_WEIGHT_BOOSTER);    // weight among the festival gifts
        int FestivalGiftWeightCurrency = cell(ID_FESTIVAL_GIFT_WEIGHT_CURRENCY);  // weight among the festival gifts
        int FestivalGiftNumCurrency = cell(ID_FESTIVAL_GIFT_NUM_CURRENCY);
        int FestivalGiftWeightGem = cell(ID_FESTIVAL_GIFT_WEIGHT_GEM);  // weight among the festival gifts
        int FestivalGiftNumGem = cell(ID_FESTIVAL_GIFT_NUM_GEM);
        int HardLevelExtraCoin = cell(ID_HARD_LEVEL_EXTRA_COIN);                              // percent
        int SuperHardExtraCoin = cell(ID_SUPER_HARD_EXTRA_COIN);                              // percent
        int HardLevelExtraFestivalCoin = cell(ID_HARD_LEVEL_EXTRA_FESTIVAL_COIN);             // percent
        int SuperHardLevelExtraFestivalCoin = cell(ID_SUPER_HARD_LEVEL_EXTRA_FESTIVAL_COIN);  // percent
        COLUMN_GROUP(int, LevelGroup, 5, ID_LEVEL_GROUP_1, 1);                                // unused
        int TournamentIntervalTime = cell(ID_TOURNAMENT_INTERVAL_TIME);                       // unused
        // levels from which the next column's factor holds
        COLUMN_GROUP(int, M3FestivalBonusLevel, 2, ID_M3_FESTIVAL_BONUS_LEVEL_1, 2);
        COLUMN_GROUP(float, M3FestivalRateLevel, 2, ID_M3_FESTIVAL_RATE_LEVEL_1, 2);  // factor on the festival's drops
        int WeekendRewardVideo = cell(ID_WEEKEND_REWARD_VIDEO);                       // gems
        // in place of unknown events of the server's types 1 and 2; below 1: none
        COLUMN_GROUP(int, DefaultEventId, 2, ID_DEFAULT_EVENT_ID_1, 1);
        int RaceIntervalTime = cell(ID_RACE_INTERVAL_TIME);  // unused
        int PlayerBackLevel = cell(ID_PLAYER_BACK_LEVEL);
        int PlayerBackTime = cell(ID_PLAYER_BACK_TIME);  // days
        int PlayerBackChest = cell(ID_PLAYER_BACK_CHEST);
        int PlayerBackBeatLevelId = cell(ID_PLAYER_BACK_BEAT_LEVEL_ID);  // beat_level; 0: none
        int PlayerBackEventTime = cell(ID_PLAYER_BACK_EVENT_TIME);
        int CollectionCookingRedBeginNum = cell(ID_COLLECTION_COOKING_RED_BEGIN_NUM);
        int BakeCakeFinishRewardTimes = cell(ID_BAKE_CAKE_FINISH_REWARD_TIMES);  // seconds of unlimited energy per cake
        int BakeCakeKnifeNum = cell(ID_BAKE_CAKE_KNIFE_NUM);                     // forks that win a cake
        // points for a level won at the first, second and later tries
        COLUMN_GROUP(int, BattlePassLevelCredit, 3, ID_BATTLE_PASS_LEVEL_CREDIT_1, 1);
        int ReturnCoinCd = cell(ID_RETURN_COIN_CD);
        int InviteReturnerLevel = cell(ID_INVITE_RETURNER_LEVEL);
        int BattlePassNotRecommendMinTime = cell(ID_BATTLE_PASS_NOT_RECOMMEND_MIN_TIME);
        // points for an elite level: normal, hard, super hard
        COLUMN_GROUP(int, LevelScoreHardLevel, 3, ID_LEVEL_SCORE_HARD_LEVEL_1, 1);
        int EliteLevelUnrepeat = cell(ID_ELITE_LEVEL_UNREPEAT);  // levels that do not come again
        float TipsStayTime = cell(ID_TIPS_STAY_TIME);            // unused
        int ShowAdLevel = cell(ID_SHOW_AD_LEVEL);                // below 0: never
        int ShowBannerLevel = cell(ID_SHOW_BANNER_LEVEL);        // unused
        int InterstitialAdsBackstageCd = cell(ID_INTERSTITIAL_ADS_BACKSTAGE_CD);
        int PurchaseRemoveAds = cell(ID_PURCHASE_REMOVE_ADS);         // 1: who paid sees none
        int VideoAdsRewardCoin = cell(ID_VIDEO_ADS_REWARD_COIN);      // unused
        int RemoveAdsGuideCd = cell(ID_REMOVE_ADS_GUIDE_CD);          // unused
        int VideoAdsReduceNum = cell(ID_VIDEO_ADS_REDUCE_NUM);        // unused
        float VideoAdsReduceRatio = cell(ID_VIDEO_ADS_REDUCE_RATIO);  // unused
        int FbGemReward = cell(ID_FB_GEM_REWARD);
        int FbLoginGuide = cell(ID_FB_LOGIN_GUIDE);
        int FirstRateLevel = cell(ID_FIRST_RATE_LEVEL);
        int RateUsCd = cell(ID_RATE_US_CD);
        int RateRewardCoin = cell(ID_RATE_REWARD_COIN);  // unused
        int ShareResourceVersion = cell(ID_SHARE_RESOURCE_VERSION);
        int ShareWinConstantCd = cell(ID_SHARE_WIN_CONSTANT_CD);
        int RecommendUpdateGuide = cell(ID_RECOMMEND_UPDATE_GUIDE);
        int InterstitialAdsChangeRoomCd = cell(ID_INTERSTITIAL_ADS_CHANGE_ROOM_CD);
        int AbtestVersion = cell(ID_ABTEST_VERSION);  // unused
        int MailFurnitureExchangeCoin = cell(ID_MAIL_FURNITURE_EXCHANGE_COIN);
        int NotificationRequestLevel = cell(ID_NOTIFICATION_REQUEST_LEVEL);
        // between two requests: at first, after 3 dialogs closed, once refused
        COLUMN_GROUP(int, NotificationRequestCd, 3, ID_NOTIFICATION_REQUEST_CD_1, 1);
        int RateSuccessCd = cell(ID_RATE_SUCCESS_CD);
        int M3AnimationSkipOpenLevel = cell(ID_M3_ANIMATION_SKIP_OPEN_LEVEL);
        int Exchange5gemsSec = cell(ID_EXCHANGE_5GEMS_SEC);  // weekly challenge: wait that 5 gems buy, 1 or more
        int ExchangeRvSec = cell(ID_EXCHANGE_RV_SEC);        // wait that a video buys
        int CloseGameStartDialogLevel = cell(ID_CLOSE_GAME_START_DIALOG_LEVEL);  // levels up to this start at once
        int AdsVideoInternal = cell(ID_ADS_VIDEO_INTERNAL);
        int PettyPaid = cell(ID_PETTY_PAID);                         // yuan
        int DownloadSlouMain = cell(ID_DOWNLOAD_SLOU_MAIN);          // a download that takes longer is called slow
        int DownloadSlouFestival = cell(ID_DOWNLOAD_SLOU_FESTIVAL);  // a download that takes longer is called slow
        int RedeemCodeLv = cell(ID_REDEEM_CODE_LV);
        int RedeemCodeRedpoingLv = cell(ID_REDEEM_CODE_REDPOING_LV);  // unused
        int MemDailySaleChest = cell(ID_MEM_DAILY_SALE_CHEST);  // chest to draw the members' booster of the day from
        float MemDailySaleOff = cell(ID_MEM_DAILY_SALE_OFF);  // factor on the price of the members' booster of the day
        int MemDailySaleMax = cell(ID_MEM_DAILY_SALE_MAX);
        int MaxEnergyMembership = cell(ID_MAX_ENERGY_MEMBERSHIP);
        int MembershipPopLevel = cell(ID_MEMBERSHIP_POP_LEVEL);  // unused
        int MobileBindRewardGem = cell(ID_MOBILE_BIND_REWARD_GEM);
        int PlayerCardRed = cell(ID_PLAYER_CARD_RED);
        int InviteSingleRewardNum = cell(ID_INVITE_SINGLE_REWARD_NUM);  // unused
        int InvitedRewardNum = cell(ID_INVITED_REWARD_NUM);             // unused
        int InviteSuccessMaxTime = cell(ID_INVITE_SUCCESS_MAX_TIME);    // unused
        int InviteNewerOpenLevel = cell(ID_INVITE_NEWER_OPEN_LEVEL);
        int RealNameReward = cell(ID_REAL_NAME_REWARD);  // unused
        int GameTimeNormal = cell(ID_GAME_TIME_NORMAL);
        int GameTimeHoliday = cell(ID_GAME_TIME_HOLIDAY);
        int GiftMoneyVideoCd = cell(ID_GIFT_MONEY_VIDEO_CD);
        int GiftMoneyVideoDayNum = cell(ID_GIFT_MONEY_VIDEO_DAY_NUM);
        int KoiJoinReward = cell(ID_KOI_JOIN_REWARD);
        int LotteryKoiDrawTime = cell(ID_LOTTERY_KOI_DRAW_TIME);  // hours after the event's end
        int LostLevelTransDay = cell(ID_LOST_LEVEL_TRANS_DAY);
        int LostLevelConfirmDays = cell(ID_LOST_LEVEL_CONFIRM_DAYS);
        int LostLevelNotificationDays = cell(ID_LOST_LEVEL_NOTIFICATION_DAYS);
        int RecommendUpdateLevel = cell(ID_RECOMMEND_UPDATE_LEVEL);
        int MemberCardRecommendMaxTime = cell(ID_MEMBER_CARD_RECOMMEND_MAX_TIME);
        int MemberCardRecommendLv = cell(ID_MEMBER_CARD_RECOMMEND_LV);
        int NotificationRequestPassLevel = cell(ID_NOTIFICATION_REQUEST_PASS_LEVEL);  // below 1: never
        int M3SettingBackInvalidLevel = cell(ID_M3_SETTING_BACK_INVALID_LEVEL);  // levels up to this cannot be left
        int M3AnimationShowLevel = cell(ID_M3_ANIMATION_SHOW_LEVEL);  // levels above this have the bonus time
        int IdfaRequestRvCd = cell(ID_IDFA_REQUEST_RV_CD);
        int AnnualReviewReward = cell(ID_ANNUAL_REVIEW_REWARD);
        int LastVersionLevelLimit = cell(ID_LAST_VERSION_LEVEL_LIMIT);
        int GameTimeStart = cell(ID_GAME_TIME_START);                           // hour of the day
        int GameTimeEnd = cell(ID_GAME_TIME_END);                               // hour of the day
        int PalaceNotificationEndDays = cell(ID_PALACE_NOTIFICATION_END_DAYS);  // days before the end
        int PalaceCountdownShow = cell(ID_PALACE_COUNTDOWN_SHOW);               // hours before the end
        int PalaceEnergyMax = cell(ID_PALACE_ENERGY_MAX);
        int PalaceEnergyCost = cell(ID_PALACE_ENERGY_COST);  // gems
        int PalaceEnergyBuy = cell(ID_PALACE_ENERGY_BUY);
        int PalaceStoryCd = cell(ID_PALACE_STORY_CD);
        int PalaceExtraKeyCd = cell(ID_PALACE_EXTRA_KEY_CD);
        int PalaceExtraRefreshNum = cell(ID_PALACE_EXTRA_REFRESH_NUM);
        // days with a reminder each, then days with one every other day
        COLUMN_GROUP(int, NotificationPalaceDaily, 2, ID_NOTIFICATION_PALACE_DAILY_1, 1);
        int PalaceNewplayerEventEndCd = cell(ID_PALACE_NEWPLAYER_EVENT_END_CD);  // hours
        int PalaceQuestEsey = cell(ID_PALACE_QUEST_ESEY);
        int PalaceQuestNormal = cell(ID_PALACE_QUEST_NORMAL);
        int PalaceQuestHard = cell(ID_PALACE_QUEST_HARD);
        int PalaceTicketCostGem = cell(ID_PALACE_TICKET_COST_GEM);  // gems for PalaceTicketBuyNum tickets
        int PalaceTicketBuyNum = cell(ID_PALACE_TICKET_BUY_NUM);    // 1 or more
        int PalaceTicketBuyMin = cell(ID_PALACE_TICKET_BUY_MIN);
        int PalaceTicketBuyMax = cell(ID_PALACE_TICKET_BUY_MAX);
        float M3Speed = cell(ID_M3_SPEED);  // factor of fast play
        int PalacePackNewplayerLevel = cell(ID_PALACE_PACK_NEWPLAYER_LEVEL);
        int PalacePackNewplayerMinTime = cell(ID_PALACE_PACK_NEWPLAYER_MIN_TIME);  // hours
        int HistoryMaxPay = cell(ID_HISTORY_MAX_PAY);
        int PayActiveDay = cell(ID_PAY_ACTIVE_DAY);
        int ChangeNameTipsLevel = cell(ID_CHANGE_NAME_TIPS_LEVEL);
        int ExchangeGiftTipsLevel = cell(ID_EXCHANGE_GIFT_TIPS_LEVEL);
    };
    ROWS(int);
};
TABLE(GameConfig);
