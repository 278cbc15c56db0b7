/*
 * Measures what picture controls draw: how images are fitted, loaded, tinted and animated, and
 * which part of a picture a bar, shield, timer image or slider shows for its value. The fixture
 * writes a.png, 200 by 100, into the package, and some tests add files of their own. A test then
 * shows a small layout, changes the control and reads its sprite's rect, colour or name. Where
 * time matters, it runs frames before it measures.
 */
#include "engine/Sprite.h"
#include "tests/support/Ui.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_Slider.h"
#include "uitoolkit/D_TimerImage.h"

using namespace engine;

namespace {

struct PictureTest : testing::Test {
    // Four bytes a pixel, all 255. The sides differ, so a mix-up of width and height shows in the
    // results.
    PictureTest() { ui.package.write("a.png", Image{200, 100, std::vector<u8>(200 * 100 * 4, 255)}); }
    Ui ui;
};

}  // namespace

TEST_F(PictureTest, ImagesFitTheirPictures) {
    // The control is 100 by 100. Fit halves the picture to 100 by 50 and centres it at y = (100 -
    // 50) / 2 = 25. Natural keeps 200 by 100 and centres it at x = (100 - 200) / 2 = -50.
    struct {
        D_ImgSizeMode mode;
        Rect place;
    } const cases[] = {
        {Size_Fit, {0, 25, 100, 50}}, {Size_Stretch, {0, 0, 100, 100}}, {Size_Natural, {-50, 0, 200, 100}}};
    for (const auto& [mode, place] : cases) {
        SCOPED_TRACE(mode);
        ui.show(R"(<Image Name="I" W="100" H="100" Image="a.png" SizeMode=")" + std::to_string(mode) + "\"/>");
        EXPECT_EQ(ui.get<D_Image>("I").GetImage()->boundingBox(), place);
    }
}

TEST_F(PictureTest, PicturesAreHeldWhileTheyCanBeSeen) {
    D_Frame& frame =
        ui.show(R"(<Canvas Name="Box" W="9" H="9" Visible="0"><Image Name="I" W="9" H="9" Image="a.png"/></Canvas>)");
    auto& image = ui.get<D_Image>("Box.I");
    // The image itself isn't hidden, but its box is, and that is enough for the picture not to be
    // loaded.
    EXPECT_EQ(image.GetImage(), nullptr);
    frame.Visible("Box");
    EXPECT_TRUE(image.GetImage());
    EXPECT_EQ(TextureCache::instance()->size(), 1u);
    ui.frames();
    // Hiding the whole frame drops the sprite and, with its last user gone, the texture from the
    // cache as well.
    frame.SetVisible(false);
    EXPECT_EQ(image.GetImage(), nullptr);
    EXPECT_EQ(TextureCache::instance()->size(), 0u);
    frame.SetVisible(true);
    EXPECT_TRUE(image.GetImage());
}

TEST_F(PictureTest, AGreyPictureStaysGreyWhenItsFileArrives) {
    ui.show(R"(<Image Name="I" W="9" H="9" Image="a.png"/>)");
    auto& image = ui.get<D_Image>("I");
    image.SetGray(true);
    // Loads the picture anew, so the grey has to be put on it again.
    image.refreshTexture();
    EXPECT_TRUE(image.GetImage());
    EXPECT_TRUE(image.IsGray());
}

TEST_F(PictureTest, APictureWithoutAGroundTakesItsColour) {
    D_Frame& frame = ui.show(R"(<Image Name="I" W="9" H="9" Image="a.png"/>)");
    auto& image = ui.get<D_Image>("I");
    image.SetBackgroundColor({1, 2, 3});
    // Hiding drops the picture and showing makes a new one, which must take the colour again.
    for (bool visible : {false, true}) frame.SetVisible(visible);
    EXPECT_EQ(image.GetImage()->getColor(), Color(1, 2, 3));
}

TEST_F(PictureTest, ACopyKeepsTheTintOfItsGround) {
    ui.show(R"(<Image Name="I" W="9" H="9" Image="a.png" Background="{1,a.png}" BgColor="1,2,3"/>)");
    D_Control* copy = ui.get<D_Image>("I").Clone();
    // The ground is the first child. BgColor belongs to it, so the copy's own picture keeps the
    // default colour.
    const Node* ground = copy->getChildren().front();
    EXPECT_EQ(ground->getColor(), Color(1, 2, 3));
    EXPECT_EQ(static_cast<D_Image*>(copy)->GetImage()->getColor(), Color());
}

TEST_F(PictureTest, APictureFromMemoryGivesWayToTheFileBeforeIt) {
    ui.show(R"(<Image Name="I" W="9" H="9" Image="a.png"/>)");
    auto& image = ui.get<D_Image>("I");
    image.SetImage(Image{8, 8, std::vector<u8>(8 * 8 * 4, 255)});
    EXPECT_EQ(image.GetImage()->getTextureRect().size, Size(8, 8));
    // The same name as before the picture from memory, so it must not be passed over as unchanged.
    image.SetImage("a.png");
    EXPECT_EQ(image.GetImage()->getTextureRect().size, Size(200, 100));
}

TEST_F(PictureTest, APartOfAPictureStaysOneWhenItsScreenComesBack) {
    D_Frame& frame = ui.show(R"(<Image Name="I" W="100" H="50" Image="a.png"/>)");
    frame.SetVisible(false);
    // Set while the picture isn't loaded, and in the control's units: 25 of 100 across becomes 50
    // of the picture's 200. The part must then outlast another round of hiding and showing.
    ui.get<D_Image>("I").SetImageRect({0, 0, 25, 50});
    for (bool visible : {true, false, true}) frame.SetVisible(visible);
    EXPECT_EQ(ui.get<D_Image>("I").GetImage()->getTextureRect(), Rect(0, 0, 50, 100));
}

TEST_F(PictureTest, IconsMoveOrAreDownloaded) {
    // Each file has its own size, so the texture rect tells which one was loaded.
    ui.package.write("icon/heronew/x.png", Image{8, 8, std::vector<u8>(8 * 8 * 4, 255)});
    ui.package.write("ui/res/button/help_83_95.png", Image{83, 95, std::vector<u8>(83 * 95 * 4, 255)});
    ui.show(R"(<Image Name="I" W="9" H="9"/>)");
    auto& image = ui.get<D_Image>("I");
    // The hero folder has no such file; the name is turned into the heronew one, which
    // GetImageName then returns.
    image.SetImage("icon/hero/x.png");
    EXPECT_EQ(image.GetImage()->getTextureRect().size, Size(8, 8));
    EXPECT_EQ(image.GetImageName(), "icon/heronew/x.png");

    image.SetImage("icon/item/x.png");
    EXPECT_EQ(image.GetImage()->getTextureRect().size, Size(83, 95)) << "the placeholder";
    EXPECT_TRUE(ui.logged().back().ends_with("no picture file: icon/item/x.png")) << "none is listed for downloading";
    ui.package.write("icon/item/x.png", Image{16, 16, std::vector<u8>(16 * 16 * 4, 255)});
    // Refreshed while hidden, the image must still pick up the file that has arrived by the time
    // it is shown.
    image.setVisible(false);
    image.refreshTexture();
    image.setVisible(true);
    EXPECT_EQ(image.GetImage()->getTextureRect().size, Size(16, 16));
}

TEST_F(PictureTest, AnAnimationRunsAndLeavesThePictureAsItWas) {
    for (const char* name : {"1.png", "2.png"}) ui.package.write(name, Image{8, 8, std::vector<u8>(8 * 8 * 4, 255)});
    ui.show(R"(<Image Name="I" W="9" H="9" Image="a.png" Anim="{1,1.png};{1,2.png}"/>)");
    struct {
        int calls = 0;
        void done(D_Control*) { ++calls; }
    } listener;
    auto& image = ui.get<D_Image>("I");
    // Two rounds: 1 2 2, then 1 2, and a.png is back for the last three frames. The listener is
    // called once for the whole run, not once a round.
    image.PlayAnim({&listener, &decltype(listener)::done}, 2);
    std::string shown;
    for (int i = 0; i < 8; ++i) {
        ui.frames();
        // The first letter is enough to tell 1.png, 2.png and a.png apart.
        shown += image.GetImageName()[0];
    }
    EXPECT_EQ(shown, "12212aaa") << "the last frame of a round stays one step longer";
    EXPECT_EQ(listener.calls, 1);
}

TEST_F(PictureTest, BarsShowTheirValue) {
    // The value is 20 of 80. From below, that is 25 of the height of 100, starting at 75; from the
    // right, 50 of the width of 200, starting at 150. LowerRest shows the other three quarters,
    // also from below.
    struct {
        D_ProgressDir direction;
        Rect part;  // the part of the picture that shows at a quarter, measured from the top
    } const cases[] = {{Progress_Lower, {0, 75, 200, 25}},
                       {Progress_FromRight, {150, 0, 50, 100}},
                       {Progress_LowerRest, {0, 25, 200, 75}},
                       {Progress_FromLeft, {0, 0, 50, 100}}};
    for (const auto& [direction, part] : cases) {
        SCOPED_TRACE(direction);
        ui.show(
            R"(<ProgressEx Name="P" W="400" H="100" ProgressImage="a.png" MaxValue="80" CurValue="20" Direction=")" +
            std::to_string(direction) + "\"/>");
        EXPECT_EQ(ui.get<D_ProgressEx>("P").GetContentSprite()->getTextureRect(), part);
    }
    auto& bar = ui.get<D_ProgressEx>("P");
    // A value above the maximum is cut to it.
    bar.SetContentValue(100);
    EXPECT_EQ(bar.GetCurrentValue(), 80);
    bar.SetContentValue(20);
    bar.RunContentToValue(60);
    ui.frames(10);
    EXPECT_EQ(bar.GetCurrentValue(), 60);
    // The second run starts while the first is still under way and has to replace its target.
    for (int value : {20, 60}) bar.RunContentToValue(value);
    ui.frames(10);
    EXPECT_EQ(bar.GetCurrentValue(), 60) << "the last one counts";
}

// The picture of a shield may be larger than the bar.
TEST_F(PictureTest, AShieldStaysWithinItsBar) {
    ui.package.write("ui/res/pro3/pro_hero2.png", Image{400, 50, std::vector<u8>(400 * 50 * 4, 255)});
    ui.show(R"(<ProgressEx Name="P" W="80" H="10" ProgressImage="a.png" MaxValue="100"/>)");
    auto& bar = ui.get<D_ProgressEx>("P");
    // Of the bar's 80, a shield of 50 takes 40. At value 25 it starts where the content ends, at
    // 20. At 100 it would reach from 80 to 120, so it is moved back to 80 - 40 = 40.
    for (const auto& [value, left] : std::map<int, float>{{25, 20}, {100, 40}}) {
        bar.SetContentValue(value);
        bar.SetShield(50);
        // The shield is taken to be the last child of the bar.
        const Rect shield = bar.getChildren().back()->boundingBox();
        EXPECT_NEAR(shield.origin.x, left, 0.1) << value;
        EXPECT_NEAR(shield.size.width, 40, 0.1) << value;
    }
}

TEST_F(PictureTest, BarsCutPicturesThatLieTurnedOnTheirSheet) {
    ui.package.write("ui/s.png", Image{200, 200, std::vector<u8>(200 * 200 * 4, 255)});
    ui.package.write("ui/s.plist", R"(<plist version="1.0"><dict><key>frames</key><dict><key>turned.png</key><dict>
        <key>frame</key><string>{{10,20},{80,40}}</string><key>offset</key><string>{0,0}</string>
        <key>rotated</key><true/><key>sourceSize</key><string>{80,40}</string></dict></dict>
        <key>metadata</key><dict><key>format</key><integer>2</integer></dict></dict></plist>)");
    SpriteFrameCache::instance()->addSheet("ui/s.plist");
    // The picture is 80 by 40 but lies turned on the sheet, 40 wide and 80 high from (10, 20). The
    // rects keep the picture's own width and height, with the origin on the sheet. Going right in
    // the picture means going down the sheet, so the right quarter starts at y = 20 + 60 = 80. The
    // picture's bottom lies at the sheet's left, so the lower parts start at x = 10.
    const std::pair<D_ProgressDir, Rect> cases[] = {{Progress_Lower, {10, 20, 80, 10}},
                                                    {Progress_FromRight, {10, 80, 20, 40}},
                                                    {Progress_LowerRest, {10, 20, 80, 30}},
                                                    {Progress_FromLeft, {10, 20, 20, 40}}};
    for (const auto& [direction, part] : cases) {
        ui.show(R"(<ProgressEx Name="P" W="80" H="40"/>)");
        auto& bar = ui.get<D_ProgressEx>("P");
        bar.SetDirection(direction);
        bar.SetContentImage(Img_Frame, "turned.png");
        // Takes a fraction of the whole, here a quarter, without a maximum being set.
        bar.SetPlanValue(0.25f);
        EXPECT_EQ(bar.GetContentSprite()->getTextureRect(), part) << direction;
    }
}

TEST_F(PictureTest, StackedBarsMoveToTheirValue) {
    ui.show(R"(<Progress Name="P" W="110" H="30" InsideDist="10" ProgressImage="{1,a.png};{1,a.png}" MaxValue="80"/>)");
    auto& bar = ui.get<D_Progress>("P");
    // The pointer is kept through the whole test, so the bar has to resize this node, not replace
    // it.
    const Node* picture = bar.GetContents()[0].picture;
    EXPECT_EQ(picture->boundingBox().size.width, 0);
    // The value changes at once while the picture follows over the frames: 25 wide after 20 of
    // them, and 50 at the end.
    bar.SetContentValue(40, true);
    EXPECT_EQ(bar.GetCurrentValue(), 40);
    ui.frames(20);
    EXPECT_NEAR(picture->boundingBox().size.width, 25, 0.1);
    ui.frames(40);
    // InsideDist 10 leaves 5 on each side, so the full picture is 100 by 20, and 40 of 80 gives a
    // width of 50.
    EXPECT_EQ(picture->boundingBox(), Rect(5, 5, 50, 20));
    // The value is cut from 40 to 20, which is now the maximum, so the bar is full without another
    // frame.
    bar.SetMaximum(20);
    EXPECT_EQ(bar.GetCurrentValue(), 20);
    EXPECT_EQ(picture->boundingBox().size.width, 100);
}

TEST_F(PictureTest, ATimerImageTurnsAsOftenAsItsValueSays) {
    ui.show(R"(<TimerImage Name="T" W="40" H="40" Image="a.png"/>)");
    auto& timer = ui.get<D_TimerImage>("T");
    timer.setPercentage(40);
    // From 40 to 250 in 2.1 s is 100 a second, or 30 for each step below. Past 100 the turn starts
    // over, so 130 reads as 30, while 100 itself stays 100.
    timer.SetProgressValue(250, 2.1f);
    std::string way;
    for (int i = 0; i < 7; ++i) {
        ui.frames(9);  // 0.3 s
        way += std::to_string(int(std::lround(timer.getPercentage() / 10))) + " ";
    }
    EXPECT_EQ(way, "7 10 3 6 9 2 5 ");
}

TEST_F(PictureTest, ASliderFollowsTheFinger) {
    ui.show(R"(<Canvas Name="Box" X="100" Y="100" W="200" H="20"/>)");
    auto* slider = autorelease(new D_Slider(200, 20));
    ui.get<D_Canvas>("Box").Append(slider, "Slider");
    slider->SetContentImage(Img_File, "a.png");
    // The minimum only cuts low values and doesn't shift the scale: x = 160 is 60 of 200 along the
    // slider and gives 30.
    slider->SetMinimum(10);
    std::vector<int> values;
    slider->addEventListener([&](D_Slider* changed) { values.push_back(changed->GetCurrentValue()); });
    ui.press({160, 110});
    // A move to the same place changes no value, so the listener isn't called again.
    ui.move({160, 110});
    // Past the right end the value stops at 100, and past the left end at the minimum of 10.
    ui.move({500, 110});
    ui.move({0, 110});
    ui.lift();
    EXPECT_EQ(values, (std::vector<int>{30, 100, 10}));
}
