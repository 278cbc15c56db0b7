/*
 * Defines the client-wide settings that the header declares. They have static storage, so those
 * without an initial value start as zero, false or empty; the few others state the value that
 * holds until something else is set. Nothing here checks or guards them: whoever includes the
 * header can read and write them at any time.
 */
#include "Classes/Logic/Game/Configuration.h"

int g_GameID;
// Starts as 0, which is Lang_None: no language chosen yet.
u8 g_Lang;
// Signed, so a language can also take points off the font size.
i8 g_FontFixed;
bool g_IsFontTTF;
bool g_bAmazonLanguage;
bool g_bIsMultidexLanguage;
int g_biPoneSreenOffset;
u8 g_nUIVer;
int g_iConfigFps = 30;
bool g_bFPSSwitch;
// GameLogic::DoInit does nothing until this is true.
bool g_bFileUtilsInit;
// The last start-up stage in GameLogic waits for this before the login screen comes.
bool g_bVelkit_Inited;
bool g_bLowConfig;
bool g_RemoveUnusedTextures;
std::string g_strDeviceSysVersion, g_strDeviceInfo;
int g_nDeviceKernelVersion;

int g_nClientSign, g_nClientSign2;
std::string g_IPv6DomainName;
u8 g_btShowDiffAccount;
u8 g_btHalvoroZoneID;
bool g_bShowHalvoroLoginBtn = true;
bool g_bIsVNRealname;
u8 g_VnRealName;

std::string g_strLiveChatSupportUrl, g_strPayLiveChatUrl, g_strSubmitBugUrl, g_strGMMailInfo;
std::string g_strTermsofServiceUrl, g_strPrivacyPolicyUrl, g_strInfoCollectUrl, g_strPersonalInfoCollectUrl;
std::string g_strCashShopUrl, g_strGiftCodeUrl, g_strHandsShopUrl, g_strGiftBagUrl, g_WPshopUrl;
std::string g_strEventUrl, g_strEventUrlEx, g_strOnlineEvtUrl, g_strShareawardsUrl;
std::string g_strForumUrl, g_strForumVkUrl, g_strHPUrl, g_strInstagramUrl, g_strFackBookUrl;
std::string g_bDiscordUrl, g_bTGUrl, g_bWhatsAppUrl;
std::string g_strGameVideoPushUrl, g_strGameVideoPullUrl, g_strCloudDataPushUrl, g_strCloudDataPullUrl;
std::string g_strHeroCollocation, g_strUrlPara, g_strUrlPara2, g_sRUThirdPaymentUrl;

std::string g_bDownloadAddress;
std::string g_bData_version, g_bData_size, g_bData_md5;
std::string g_sLanVersion, g_sLanSize, g_sLanMD5;

std::string g_strBulletinContent, g_strBulletinContent2, g_strBulletinTimeStart, g_strBulletinTimeEnd;
std::string g_HeroPropWebShowVersionNum;
std::vector<std::pair<int, int>> g_VersionReward;
std::vector<int> g_CashShopSeq;

bool g_bTapJoy = true;
bool g_bCashShowFlag, g_bH5LiveShow, g_bBulletinShowFlag, g_bShowGemBuy, g_bGiftCodeShowFlag;
bool g_bVideoOfferShowFlag, g_bSupersonicShowFlag, g_bSupersonAndFyberShowFlag, g_bLinkShowFlag;
bool g_bTapcashOfferShowFlag, g_bAdmobFlag, g_bPushFlag, g_bIsSubscribeOpen, g_bPrimeMemberShipFlag;
bool g_bIsThirdPaymentOpen;
int g_bShowGooglePraise;
// 255 sets the lowest eight bits, so channels 0 to 7 are shown at first.
int g_nChatChannelOpen = 255;
bool g_bTmpOldVersion;
