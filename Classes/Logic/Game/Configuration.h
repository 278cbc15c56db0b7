// What the configuration file, the server configuration and the platform layer settle for the whole client.
#pragma once
#include "engine/Std.h"

enum E_Language : u8 {
    Lang_None = 0,  // not chosen yet
    Lang_TraditionalChinese = 1,
    Lang_English = 2,
    Lang_French = 3,
    Lang_German = 4,
    Lang_Russian = 5,
    Lang_Japanese = 6,
    Lang_Chinese = 7,
    Lang_Spanish = 8,
    Lang_Thai = 9,
    Lang_Turkish = 12,
    Lang_Arabic = 15,
    Lang_Persian = 17,
    Lang_SecondFrench = 18,
};

// ---- edition and language
extern int g_GameID;                // this edition
extern u8 g_Lang;                   // the current language, an E_Language
extern i8 g_FontFixed;              // points that text controls add to the font size in this language
extern bool g_IsFontTTF;            // texts use TrueType fonts
extern bool g_bAmazonLanguage;      // the build follows the system's language
extern bool g_bIsMultidexLanguage;  // the same for another build
extern int g_biPoneSreenOffset;     // safe area at the screen's edge
extern u8 g_nUIVer;
extern int g_iConfigFps;
extern bool g_bFPSSwitch;
extern bool g_bFileUtilsInit;  // the platform layer's files are ready
extern bool g_bVelkit_Inited;  // the publisher's SDK is ready
extern bool g_bLowConfig;      // a weak device: no sound effects, textures are let go early
extern bool g_RemoveUnusedTextures;
extern std::string g_strDeviceSysVersion, g_strDeviceInfo;
extern int g_nDeviceKernelVersion;

// ---- login
extern int g_nClientSign, g_nClientSign2;
extern std::string g_IPv6DomainName;
extern u8 g_btShowDiffAccount;
extern u8 g_btHalvoroZoneID;
extern bool g_bShowHalvoroLoginBtn;  // the login screen offers the regional publisher's login
extern bool g_bIsVNRealname;
extern u8 g_VnRealName;  // real-name check: 0 not started, 1 passed, 2 under way

// ---- services and pages
extern std::string g_strLiveChatSupportUrl, g_strPayLiveChatUrl, g_strSubmitBugUrl, g_strGMMailInfo;
extern std::string g_strTermsofServiceUrl, g_strPrivacyPolicyUrl, g_strInfoCollectUrl, g_strPersonalInfoCollectUrl;
extern std::string g_strCashShopUrl, g_strGiftCodeUrl, g_strHandsShopUrl, g_strGiftBagUrl, g_WPshopUrl;
extern std::string g_strEventUrl, g_strEventUrlEx, g_strOnlineEvtUrl, g_strShareawardsUrl;
extern std::string g_strForumUrl, g_strForumVkUrl, g_strHPUrl, g_strInstagramUrl, g_strFackBookUrl;
extern std::string g_bDiscordUrl, g_bTGUrl, g_bWhatsAppUrl;
extern std::string g_strGameVideoPushUrl, g_strGameVideoPullUrl, g_strCloudDataPushUrl, g_strCloudDataPullUrl;
extern std::string g_strHeroCollocation, g_strUrlPara, g_strUrlPara2, g_sRUThirdPaymentUrl;

// ---- downloads
extern std::string g_bDownloadAddress;
extern std::string g_bData_version, g_bData_size, g_bData_md5;
extern std::string g_sLanVersion, g_sLanSize, g_sLanMD5;

// ---- notices and rewards
extern std::string g_strBulletinContent, g_strBulletinContent2, g_strBulletinTimeStart, g_strBulletinTimeEnd;
extern std::string g_HeroPropWebShowVersionNum;
extern std::vector<std::pair<int, int>> g_VersionReward;
extern std::vector<int> g_CashShopSeq;

// ---- features that the operators switch
extern bool g_bCashShowFlag, g_bTapJoy, g_bH5LiveShow, g_bBulletinShowFlag, g_bShowGemBuy, g_bGiftCodeShowFlag;
extern bool g_bVideoOfferShowFlag, g_bSupersonicShowFlag, g_bSupersonAndFyberShowFlag, g_bLinkShowFlag;
extern bool g_bTapcashOfferShowFlag, g_bAdmobFlag, g_bPushFlag, g_bIsSubscribeOpen, g_bPrimeMemberShipFlag;
extern bool g_bIsThirdPaymentOpen;
extern int g_bShowGooglePraise;
extern int g_nChatChannelOpen;  // a bit for each channel that the main screen shows
extern bool g_bTmpOldVersion;   // no guide to super pets
