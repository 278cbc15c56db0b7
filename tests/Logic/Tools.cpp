/*
 * Checks the helpers for times, numbers and texts, digests and a cipher, bits, a timer, map
 * geometry, screenshots and what an edition offers. Most tests give fixed input and compare the
 * result with a value known beforehand. The last two need a package and work on what the whole
 * game shares, the scene or the settings, so there the order of the steps counts.
 */
#include <json/json.h>

#include <fstream>

#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player_Role.h"
#include "Classes/Logic/Tools/BigNumber.h"
#include "Classes/Logic/Tools/CMyTimer.h"
#include "Classes/Logic/Tools/Mivak.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Geometry.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "tests/support/Canvas.h"
#include "tests/support/Package.h"

// Where FormateTime or FormatTimeWith2Unit ends with true, the last unit shown is rounded up: 59
// seconds make 1m, and 90001 seconds, a day, an hour and a second, make 1d2h. A difference that
// went below nought, as u32(-5), reads as no time and not as some 136 years.
TEST(ToolTime, Durations) {
    struct {
        std::string text, expected;
    } cases[] = {
        {FormateTime(0, Time_Seconds, false), "0s"},
        {FormateTime(0, Time_Minutes, true), ""},
        {FormateTime(59, Time_Minutes, true), "1m"},
        {FormateTime(u32(-5), Time_Seconds, true), "0s"},
        {FormatTimeWith2Unit(u32(-5), false), "0s"},
        {FormateTime(3600, Time_Seconds, false), "1h00m00s"},
        {FormateTime(90061, Time_Seconds, false), "1d1h1m1s"},
        {FormateTime(86400, Time_Hours, false), "1d00h"},
        {FormateTime(1, Time_Days, true), "1d"},
        {FormatTimeLeft(86399), "23h59m59s"},
        {FormatTimeLeft(86401), "1d00h1m"},
        {FormatTimeWith2Unit(3599, false), "59m59s"},
        {FormatTimeWith2Unit(7200, false), "2h00m"},
        {FormatTimeWith2Unit(90001, true), "1d2h"},
        {FormateTimeTrim(-5, 0), "00s"},
        {FormateTimeTrim(3600, 1), "60m"},
        {FormateTimeTrim(3661, 1), "1h"},
        {FormateTimeTrim(86401, 0), "1d00h00m1s"},
        {FormateDateTime(3723, false), "01:02:03"},
        {FormateDateTime(360000, true), "100:00:00"},
        {FormateDateTimeWithOutHour(3723), "02:03"},
        {FormatTime2RegularDate(1709164800, false), "2024-02-29\r\n00:00:00"},
        {FormatTime2RegularDate(1735689599, true), "12-31 23:59"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(ToolTime, DatesAreReadAsUtc) {
    EXPECT_EQ(API_StringToTimeEX("2020-01-01 08:00:00"), 1577865600);
    EXPECT_EQ(API_StringToTimeEX("2020-01-01"), API_StringToTimeEX("2020-1-1 00:00:00"));
    EXPECT_EQ(API_StringToTimeEX("2020-01"), std::nullopt);
    EXPECT_EQ(API_StringToTimeEX("99999999999-1-1"), std::nullopt);
}

TEST(ToolText, NumbersAndVersions) {
    // Units are cut off, not rounded: 12399 is 12.3K. In a version the second and third parts are
    // filled with noughts on the right to three digits, so 2.10.15 becomes 2, 100 and 150; a
    // leading nought is dropped first, and a fourth part is left out. INT32_MIN is there because
    // its positive counterpart doesn't fit an int.
    struct {
        std::string text, expected;
    } cases[] = {
        {FormatThousandsSeparator(-1234567, '.'), "-1.234.567"},
        {FormatThousandsSeparator(0, ','), "0"},
        {FormatThousandsSeparator(INT32_MIN, ','), "-2,147,483,648"},
        {FormatNumUnit(9999), "9999"},
        {FormatNumUnit(12399), "12.3K"},
        {SimplifyNumber(9999999, "x"), "x9999K"},
        {SimplifyNumber(10000000), "10M"},
        {std::to_string(Version_StrToInt("1.2.3")), "1200300"},
        {std::to_string(Version_StrToInt("2.10.15")), "2100150"},
        {std::to_string(Version_StrToInt("1.05.3.9")), "1500300"},
        {std::to_string(Version_StrToInt("7")), "7000000"},
        {std::to_string(GetLenOfNum(INT32_MIN)), "10"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(ToolText, Splitting) {
    using Texts = std::vector<std::string>;
    using Numbers = std::vector<int>;
    EXPECT_EQ(SplitStdString("a,,b", ","), (Texts{"a", "", "b"}));
    EXPECT_EQ(SplitStdString("a\r\nb\r\n", "\r\n"), (Texts{"a", "b", ""}));
    EXPECT_EQ(SplitStdStringChar("", ';'), Texts{});
    EXPECT_EQ(SplitStdStringInt("1,,3,", ","), (Numbers{1, 0, 3}));
    // Each character separates by itself here: the pair ",;" stands nowhere in the text, and yet 1
    // and 3 come out, with no zeros for the gaps.
    EXPECT_EQ(SplitStdStringInt(",1;,3;", ",;"), (Numbers{1, 3}));
}

TEST(ToolText, UrlParameters) {
    struct {
        std::string url, expected;
    } cases[] = {
        {"h", "h?v=3"}, {"h?a=1", "h?a=1&v=3"}, {"h?a&", "h?a&v=3"}, {"h?v=2", "h?v=2"}, {"h?v=%s&x", "h?v=3&x"},
    };
    // The pairs are copied, as the address is changed in place. A v that is there already keeps
    // its value, unless %s holds its place.
    for (auto [url, expected] : cases) {
        UrlAddQueryParam(url, "v", "3");
        EXPECT_EQ(url, expected);
    }
}

TEST(ToolText, PatternsFromOutsideAreNoFormats) {
    // What was put in isn't searched again, or b would land in the %s that came with a.
    EXPECT_EQ(FillPlaces("%s to %s %d%%", "%s", {"a%s", "b"}), "a%s to b %d%%");
}

TEST(ToolText, JsonFromBytes) {
    Json::Value value;
    EXPECT_TRUE(CreateJsonValue(R"({"a":[1]})", value));
    EXPECT_EQ(value["a"][0].asInt(), 1);
    EXPECT_FALSE(CreateJsonValue("{", value));
    EXPECT_FALSE(CreateJsonValue("", value));
}

TEST(Cm, DigestsMatchTheStandard) {
    EXPECT_EQ(CMD5::MDString(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(CMD5::MDString("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    const std::string path = testing::TempDir() + "digest", content(4097, 'x');
    // The stream is a temporary, so the file is written out and closed before the digest reads it.
    std::ofstream(path, std::ios::binary) << content;
    EXPECT_EQ(Cm::GetMD5(path), CMD5::MDString(content));
    EXPECT_EQ(Cm::GetMD5(path + "?"), "");
}

TEST(Mivak, AgreesWithTheStandard) {
    Mivak cipher;
    cipher.InitializeK("\x13\x34\x57\x79\x9b\xbc\xdf\xf1");
    std::string block = "\x01\x23\x45\x67\x89\xab\xcd\xef";
    cipher.Encipher(block.data(), block.size());
    EXPECT_EQ(block, "\x85\xE8\x13\x54\x0F\x0A\xB4\x05");

    // Two blocks of eight are enciphered; the two bytes left over pass through unchanged.
    std::string text = "eighteen bytes.. t";
    cipher.Encipher(text.data(), text.size());
    EXPECT_EQ(text.substr(16), " t");
    cipher.Decipher(text.data(), text.size());
    EXPECT_EQ(text, "eighteen bytes.. t");
}

TEST(BigNumber, Bits) {
    EXPECT_EQ(BigNumber::Bit(64), BigNumber(0, 1));
    EXPECT_EQ(BigNumber::Bit(0), BigNumber(1, 0));
    BigNumber bits(5, 7);
    // Bit 70 is bit 6 of the upper half, 64. It replaces the 7 there and leaves the lower half
    // alone.
    bits.SetBigNumber(70);
    EXPECT_EQ(bits, BigNumber(5, 64));
    EXPECT_EQ(BigNumber().InvertBigNumber(), BigNumber(-1, -1));
}

TEST(CMyTimer, CountsDown) {
    CMyTimer timer(5);
    EXPECT_FALSE(timer.TimeOver(1));
    timer.Startup(2);
    // The second that went beyond the 2 isn't carried over: the next round begins with the full 2.
    // TimeOver starts no new round, so it tells the end only once.
    EXPECT_TRUE(timer.ToNextTime(3));
    EXPECT_EQ(timer.GetRemain(), 2);
    EXPECT_TRUE(timer.TimeOver(2));
    EXPECT_FALSE(timer.TimeOver(2));
    timer.Startup(4);
    timer.DecInterval(10, 0);
    EXPECT_EQ(timer.GetRemain(), 0);
}

TEST(ToolGeometry, DirectionsAndDistances) {
    EXPECT_EQ(Tool_GetDirection({0, 0}, {0, 10}), 4);
    EXPECT_EQ(Tool_GetDirection({0, 0}, {10, 0}), 6);
    EXPECT_EQ(Tool_GetDirection({0, 0}, {-10, -10}), 1);
    EXPECT_EQ(Tool_GetDirection({3, 3}, {3, 3}), 0);
    EXPECT_FLOAT_EQ(Tool_PointLineDistance(3, 4, 0, 0, 0, 0, true), 5);
    // The point lies beyond the end of the segment, so 5 is the distance to the line drawn on; to
    // the end itself it would be about 11.2.
    EXPECT_FLOAT_EQ(Tool_PointLineDistance(20, 5, 0, 0, 10, 0, false), 5);
    EXPECT_EQ(Tool_GetIntersect(0, 0, 2, 2, 0, 2, 2, 0), engine::Point(1, 1));
    EXPECT_EQ(Tool_GetIntersect(0, 0, 1, 1, 1, 0, 2, 1), engine::Point());
}

TEST(ToolGeometry, EveryCellIsFoundByItsCentre) {
    constexpr int size = 7, width = 100, height = 60, x = 400, y = 300;
    for (int id = 1; id <= size * size; ++id) {
        const engine::Point cell = Tool_GetMapCellXY(id, size);
        const engine::Point centre = Tool_GetPathPoint(cell.x, cell.y, width, height, size);
        EXPECT_EQ(Tool_GetFloorCellID(x + centre.x, y + centre.y, width, height, size, x, y), id);
    }
    EXPECT_EQ(Tool_GetFloorCellID(x - 300, y + 180, width, height, size, x, y), -1);
}

TEST(Files, AScreenshotShowsTheSceneSmaller) {
    Package package;
    Canvas canvas(100, 50);
    auto* sky = engine::ColorRect::create({0, 0, 255}, 255, {100, 25});
    sky->setPosition(0, 25);
    canvas.scene()->addChild(sky);
    canvas.draw();
    Screenshot();
    engine::Image picture;
    ASSERT_TRUE(picture.readFile(GetWritablePath() + "screenshot.jpg"));
    EXPECT_EQ(std::pair(picture.width, picture.height), std::pair(80, 40));
    // Blue of the first pixel in a row, at four bytes each. Rows count from the top, while the sky
    // was set at 25 with heights that grow upwards. JPEG isn't exact, hence the wide bounds.
    const auto blueAt = [&](int row) { return picture.pixels[row * 80 * 4 + 2]; };
    EXPECT_GT(blueAt(5), 200);
    EXPECT_LT(blueAt(35), 50);
    // Drawn again to see that the shot left the scene at its full size: at 80 by 40 the sky
    // wouldn't reach 49.
    canvas.draw();
    EXPECT_EQ(canvas.at(50, 49), "0000ff");
}

TEST(Editions, OfferWhatTheyMay) {
    Package package;
    package.write("service.json", R"({"editionsWithoutVideos": [7], "forumEditions": [7]})");
    u8& features = Player_Role::GetRole().featureFlags;
    EXPECT_TRUE(IsAdsGameIDFlag() && IsTapjoyFlag() && IsGPCurrencyPriceFlag());
    // A set bit takes something away: 2 turns off IsAdsGameIDFlag and 1 turns off IsTapjoyFlag.
    // Features is a reference, so the role changes at once.
    features = 2;
    EXPECT_FALSE(IsAdsGameIDFlag());
    EXPECT_TRUE(IsTapjoyFlag());
    features = 1;
    EXPECT_TRUE(IsAdsGameIDFlag());
    EXPECT_FALSE(IsTapjoyFlag());
    g_GameID = 7;
    EXPECT_FALSE(IsAdsGameIDFlag());
    EXPECT_FALSE(IsShowForum());  // the forum has no address yet
    g_strForumUrl = "http://127.0.0.1/forum";
    EXPECT_TRUE(IsShowForum());
}
