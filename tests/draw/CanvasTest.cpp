/*
 * Draws small pictures on a hidden screen of 64 x 64 pixels, reads them back and compares single
 * pixels with expected colours. The graphics device is started once for all tests, while the
 * sample bundle is added and the scene cleared around each of them. A test calls Begin, draws,
 * ends the picture and then asks At for pixels. Begin fills the screen with blue, so "0000FF" in
 * an expectation means that nothing was drawn there.
 */
#include "Samples.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/draw/Text.h"
#include "engine/scene/SceneWorld.h"
#include "tests/TestFolder.h"

#include <epoxy/gl.h>
#include <gtest/gtest.h>
#include <zstd.h>

#include <algorithm>
#include <filesystem>
#include <ranges>

using namespace Engine;
using namespace std::string_literals;

namespace {

/// Draws on a screen of 64 x 64 pixels without a display.
class CanvasTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        ASSERT_TRUE(Graphics::Start({.Width = 64, .Height = 64, .IsVisible = false, .IsUpright = false}));
    }
    // Pictures go first, while the device that holds their textures still exists.
    static void TearDownTestSuite() {
        Pictures::Clear();
        Graphics::Stop();
    }
    void SetUp() override {
        Pictures::AddBundle("Sample", Samples);
        // Fetched for each test, because a new start of the device brings a new canvas.
        Draws = Canvas::Current();
    }
    void TearDown() override { SceneWorld::Clear(); }

    /// "RRGGBB" at a pixel of the finished picture.
    std::string At(int x, int y) {
        // Read once for each picture, at the first question, so At may only be used after the last
        // End. A pixel has four bytes and rows follow one another: (4, 4) on a width of 64 begins
        // at (4 * 64 + 4) * 4 = 1040. Alpha is left out.
        if (Pixels.empty()) Pixels = Draws->ReadPixels(Width, Height);
        const auto* pixel = reinterpret_cast<const unsigned char*>(Pixels.data()) + (y * Width + x) * 4;
        return fmt::format("{:02X}{:02X}{:02X}", pixel[0], pixel[1], pixel[2]);
    }
    void Begin() {
        // Without this At would go on answering from the picture before.
        Pixels.clear();
        Draws->Begin(nullptr, {0, 0, 1, 1});
    }

    std::shared_ptr<Bundle> Samples = SampleBundle();
    Canvas* Draws = nullptr;
    std::string Pixels;
    int Width = 0, Height = 0;
};

const Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1};

/// Full of one colour, as the asset tool packs it.
Picture PackedPage(int width, int height, const std::string& colour) {
    std::string pixels;
    for (int i = 0; i < width * height; ++i) pixels += colour;
    // Made as large as the packed bytes can get at worst, then cut to what they really take.
    const auto packed = std::make_shared<std::string>(ZSTD_compressBound(pixels.size()), '\0');
    packed->resize(ZSTD_compress(packed->data(), packed->size(), pixels.data(), pixels.size(), 1));
    Picture page{.Source = {0, 0, static_cast<float>(width), static_cast<float>(height)}, .Size = {width, height}};
    page.Surface = std::make_shared<Texture>(width, height, *packed, packed, true);
    return page;
}

} // namespace

TEST_F(CanvasTest, ManyPagesShareTheSheetsAndKeepTheirColours) {
    constexpr int pageCount = 32, mostNames = 200, cell = 8, cellsARow = 8; // more than the sheets hold
    // Counts the texture names in use below 200. Other tests may have left some, so only the
    // difference to `before` says anything.
    const auto countTextures = [&] { return std::ranges::count_if(std::views::iota(1, mostNames), glIsTexture); };
    // Number 7 gives 35, 220 and 99, which is "23DC63". Numbers above 51 would leave the range of
    // a byte.
    const auto colour = [](int number) { return fmt::format("{:02X}{:02X}{:02X}", 5 * number, 255 - 5 * number, 99); };
    const auto makePage = [&](int number) {
        // Widths repeat after 7 numbers and heights after 5, so sizes vary but are the same again
        // 35 numbers on: 7 and 42 are both 1024 x 904. The last part of the test needs such a
        // pair.
        return PackedPage(1024 - number % 7 * 40, 1024 - number % 5 * 60,
                          {static_cast<char>(5 * number), static_cast<char>(255 - 5 * number), 99, '\xff'});
    };
    const auto before = countTextures();
    std::vector<Picture> pages;
    for (int i = 0; i < pageCount; ++i) pages.push_back(makePage(i));
    for (const bool isSmall : {true, false}) {
        Begin();
        for (int i = 0; i < pageCount; ++i) {
            const Vec2 place = Vec2(i % cellsARow, i / cellsARow) * float(cell), size = pages[i].Size;
            if (isSmall)
                Draws->Draw(pages[i], Transform2::At(place), {cell, cell});
            else
                Draws->DrawPart(pages[i], Transform2::At(place - size / 2.f), size, {0.5f, 0.5f, 0.01f, 0.01f});
        }
        Draws->End();
        for (int i = 0; i < pageCount; ++i)
            EXPECT_EQ(At(i % cellsARow * cell + 4, i / cellsARow * cell + 4), colour(i)) << i << " " << isSmall;
    }
    EXPECT_LE(countTextures() - before, 5);

    Begin();
    Draws->Draw(pages[7], Transform2::At({0, 0}), {cell, cell});
    // The drawing is only ordered until End. The place of the lost page must not go to the next
    // one of its size before that, or both cells would show the second colour.
    pages[7].Surface = nullptr; // gone before it is seen
    Draws->Draw(makePage(7 + 35), Transform2::At({cell, 0}), {cell, cell}); // has the same size
    Draws->End();
    EXPECT_EQ(At(4, 4), colour(7));
    EXPECT_EQ(At(cell + 4, 4), colour(7 + 35));
}

TEST_F(CanvasTest, ARibbonThatTurnsBackIsNotTwisted) {
    constexpr float width = 20;
    // Goes right to 50 and back to 30. The ribbon reaches 10 pixels to either side of y = 32, and
    // the pixels are taken at 25, off the middle line, where crossing edges would leave gaps.
    const RibbonPoint points[] = {{{10, 32}, width, Red}, {{50, 32}, width, Red}, {{30, 32}, width, Red}};
    Begin();
    Draws->Ribbon(points);
    Draws->End();
    for (const int x : {12, 20, 28, 40, 48}) EXPECT_EQ(At(x, 25), "FF0000") << x;
}

TEST_F(CanvasTest, PicturesComeBackWhenTheDeviceStartsAnew) {
    constexpr int side = 64;
    const Picture kept = PackedPage(side, side, "\xff\x00\x00\xff"s);
    Picture gone = PackedPage(side, side, "\x00\x00\xff\xff"s);
    RenderTarget target(side, side);
    const auto expectColours = [&](const Picture& other, const char* colour) {
        Begin();
        Draws->Draw(kept, Transform2::At({0, 0}), {8, 8});
        Draws->Draw(other, Transform2::At({10, 0}), {8, 8});
        // Begun inside the open picture: End leads back to the screen, where the target is then
        // drawn.
        Draws->Begin(&target, Green);
        Draws->End();
        Draws->Draw(*target.AsPicture(), Transform2::At({20, 0}), {8, 8});
        Draws->End();
        EXPECT_EQ(At(4, 4), "FF0000");
        EXPECT_EQ(At(14, 4), colour);
        EXPECT_EQ(At(24, 4), "00FF00");
    };
    expectColours(gone, "0000FF");
    SetUpTestSuite(); // this stops the device first
    // The earlier pointer belongs to the canvas of the stopped device.
    Draws = Canvas::Current();
    const Picture added = PackedPage(side, side, "\xff\xff\x00\xff"s);
    expectColours(added, "FFFF00");
    // Letting go of a page from the earlier device must not free a place on the new sheets, where
    // `added` may be by now.
    gone.Surface = nullptr; // it was only on the earlier device
    expectColours(added, "FFFF00");
}

TEST_F(CanvasTest, PagesThatAreSentAheadInPartsAreWholeWhenTheyAreDrawn) {
    constexpr int side = 1001; // odd, and more than is sent in one frame
    // One green pixel, with its length given because it contains zeros. It is doubled until the
    // page is full and then cut to 1001 * 1001 * 4 bytes.
    std::string pixels = std::string("\0\xff\0\xff", 4), page = "PAGE";
    while (pixels.size() < std::size_t(side) * side * 4) pixels += pixels;
    pixels.resize(std::size_t(side) * side * 4);
    for (const int number : {side, side, 1})
        for (int shift = 0; shift < 32; shift += 8) page += static_cast<char>(number >> shift);
    std::string packed(ZSTD_compressBound(pixels.size()), '\0');
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size(), 1));
    BundleWriter writer;
    writer.Add("page-0", "atlas-page", page + packed);
    writer.Add("atlas", "atlas", R"({"pages": ["page-0"], "pictures": {"lawn": {"at": [0, 0, 1001, 1001]}}})");

    // Drawn with nothing sent ahead, with a first part sent, and after several frames. What is
    // lacking must be made up for when the page is drawn.
    for (const int framesBefore : {0, 1, 9}) {
        const std::shared_ptr<Bundle> bundle = Bundle::OpenBytes(writer.Finish());
        Pictures::AddBundle("Sample", bundle);
        Pictures::UploadSoon(*bundle);
        for (int i = 0; i < framesBefore; ++i) Graphics::UploadWaiting();
        for (const float size : {64, 1001}) { // from a smaller copy, too
            Begin();
            // With 1001 the picture begins at -937, so the screen shows its lower right corner,
            // the end of the page. With 64 it shows all of it.
            Draws->Draw(*Pictures::Find("ui://Sample/lawn"), Transform2::At({64 - size, 64 - size}), {size, size});
            Draws->End();
            for (const int at : {1, 32, 62}) EXPECT_EQ(At(at, at), "00FF00") << framesBefore << " " << size;
        }
    }

    std::shared_ptr<Bundle> gone = Bundle::OpenBytes(writer.Finish());
    Pictures::UploadSoon(*gone);
    Graphics::UploadWaiting();
    // The waiting upload must not need the bundle any more, and has to be dropped so that nothing
    // is left waiting.
    gone = nullptr; // it was closed meanwhile
    Graphics::UploadAllWaiting();
    EXPECT_FALSE(Pictures::AreWaiting());
}

TEST_F(CanvasTest, PaintsPicturesInTheirColours) {
    const Picture& white = *Pictures::White();
    Begin();
    Draws->Draw(white, Transform2::At({0, 0}), {8, 8}, {.Tint = Green});
    // A fifth of red over blue: 0.2 * 255 = 51 is 33, and the remaining 0.8 * 255 = 204 is CC.
    Draws->Draw(white, Transform2::At({10, 0}), {8, 8}, {.Tint = {1, 0, 0, 0.2f}});
    Draws->Draw(white, Transform2::At({20, 0}), {8, 8}, {.Tint = Red, .Grey = 1});
    Draws->Draw(white, Transform2::At({30, 0}), {8, 8}, {.Tint = Red, .Flash = {1, 1, 1, 1}});
    // Glowing adds to what is beneath: red on blue gives FF00FF and does not cover it.
    Draws->Draw(white, Transform2::At({40, 0}), {8, 8}, {.Tint = Red, .IsGlowing = true});
    Draws->End();
    EXPECT_EQ(At(4, 4), "00FF00");
    EXPECT_EQ(At(14, 4), "3300CC");
    EXPECT_EQ(At(24, 4), "3A3D4C");
    EXPECT_EQ(At(34, 4), "FFFFFF");
    EXPECT_EQ(At(44, 4), "FF00FF");
    EXPECT_EQ(At(60, 4), "0000FF");
}

TEST_F(CanvasTest, KeepsBordersAndEmptyEdges) {
    Begin();
    // Stretched to 20 x 20, the frame keeps its black border at the edges and only its white
    // middle grows.
    Draws->Draw(*Pictures::Find("ui://Sample/frame"), Transform2::At({0, 0}), {20, 20});
    Draws->Draw(*Pictures::Find("ui://Sample/red"), Transform2::At({30, 0}), {16, 8});
    // Scaling doubles the width only, so the green reaches from 0 to 10: 9 is inside and 11 is
    // not.
    Draws->Fill(Transform2::At({0, 40}) * Transform2::Scaled({2, 1}), {5, 10}, Green);
    Draws->End();
    EXPECT_EQ(At(0, 10), "000000");
    EXPECT_EQ(At(10, 10), "FFFFFF");
    EXPECT_EQ(At(19, 10), "000000");
    EXPECT_EQ(At(34, 4), "0000FF"); // the left half was empty and is not on the page
    EXPECT_EQ(At(42, 4), "FF0000");
    EXPECT_EQ(At(9, 49), "00FF00");
    EXPECT_EQ(At(11, 49), "0000FF");
}

TEST_F(CanvasTest, ClipsWhatStandsOutside) {
    Begin();
    Draws->PushClip({10, 10, 20, 20});
    // Clips cut one another: 10 to 30 and 0 to 20 leave 10 to 20 across. PopClip brings back the
    // first one alone.
    Draws->PushClip({0, 0, 20, 64});
    Draws->Fill({}, {64, 64}, Red);
    Draws->PopClip();
    // Stands on its corner at (20, 10) and reaches far below 30, so the blue at (20, 35) is due to
    // the clip.
    Draws->Fill(Transform2::At({20, 10}) * Transform2::Turned(45), {40, 40}, Green); // a turned one
    Draws->PopClip();
    Draws->End();
    EXPECT_EQ(At(9, 15), "0000FF");
    EXPECT_EQ(At(11, 15), "FF0000");
    EXPECT_EQ(At(20, 25), "00FF00");
    EXPECT_EQ(At(20, 35), "0000FF");
}

TEST_F(CanvasTest, FadesOutTowardsSoftEdges) {
    Begin();
    // The last number makes the lower 20 rows soft: full colour down to 20, nothing from 40 on,
    // and about half, 128, at 30.
    Draws->PushClip({0, 0, 64, 40}, {0, 0, 0, 20});
    Draws->Fill({}, {64, 64}, Red);
    Draws->PopClip();
    Draws->Fill(Transform2::At({50, 0}), {14, 64}, Green);
    Draws->End();
    EXPECT_EQ(At(10, 10), "FF0000");
    EXPECT_EQ(At(10, 19), "FF0000");
    EXPECT_NEAR(std::stoi(At(10, 30).substr(0, 2), nullptr, 16), 128, 16);
    EXPECT_LT(std::stoi(At(10, 38).substr(0, 2), nullptr, 16), 16);
    EXPECT_EQ(At(10, 41), "0000FF");
    EXPECT_EQ(At(55, 39), "00FF00"); // the clip is gone
}

TEST_F(CanvasTest, ShowsSmallPicturesFromSmallerCopies) {
    // Stripes of one pixel: skipping pixels would leave some colour or other, not their mean.
    std::string stripes;
    // Odd columns are white in every row. Shrunk to a quarter, a picture that took every fourth
    // pixel would hit columns of one colour and be all black or all white.
    for (int i = 0; i < 64 * 64; ++i) stripes += i % 2 ? std::string("\xff\xff\xff\xff") : std::string("\0\0\0\xff", 4);
    Picture picture;
    picture.Surface = std::make_shared<Texture>(64, 64, stripes);
    picture.Source = {0, 0, 64, 64};
    picture.Size = {64, 64};
    Begin();
    Draws->Draw(picture, Transform2::At({0, 0}), {16, 16});
    Draws->End();
    for (const int x : {3, 6, 9, 12}) EXPECT_NEAR(std::stoi(At(x, 8).substr(0, 2), nullptr, 16), 128, 8);
}

TEST_F(CanvasTest, DrawsIntoPicturesMeanwhile) {
    RenderTarget target(16, 16);
    Begin();
    Draws->Fill({}, {10, 10}, Red);
    // The red drawn before must survive the change of target, and the part of the target left
    // empty must let the blue through.
    Draws->Begin(&target, {0, 0, 0, 0});
    Draws->Fill({}, {16, 8}, Green);
    Draws->End();
    Draws->Draw(*target.AsPicture(), Transform2::At({20, 20}), {16, 16});
    Draws->End();
    EXPECT_EQ(At(5, 5), "FF0000");
    EXPECT_EQ(At(25, 22), "00FF00"); // the upper half is up
    EXPECT_EQ(At(25, 32), "0000FF");
}

TEST_F(CanvasTest, StandsInForMissingPictures) {
    LogCapture log;
    EXPECT_EQ(Pictures::Find(""), nullptr);
    EXPECT_NE(Pictures::Find("ui://Sample/nothing"), nullptr);
    // Asked again, the missing picture must not be reported a second time.
    Pictures::Find("ui://Sample/nothing");
    EXPECT_EQ(log.CountOf(LogLevel::Error), 1);
    EXPECT_EQ(Pictures::Decode("no picture"), nullptr);
}

TEST_F(CanvasTest, PicturesOfALanguageStandInForOthers) {
    Pictures::SetBranch("German");
    EXPECT_EQ(Pictures::Find("ui://Sample/frame")->Name, "frame@German");
    // This one has no picture for the branch, so the common one is used.
    EXPECT_EQ(Pictures::Find("ui://Sample/red")->Name, "red");
    Pictures::SetBranch("");
    EXPECT_EQ(Pictures::Find("ui://Sample/frame")->Name, "frame");
}

TEST_F(CanvasTest, SavesWhatItShows) {
    Begin();
    Draws->Fill({}, {32, 64}, Red);
    Draws->End();
    const std::string file = TestFolder("canvas").string() + ".png";
    ASSERT_TRUE(Graphics::SavePicture(file));
    const auto bytes = ReadFile(file);
    // Removed before the checks, so that a failure leaves no file behind.
    std::filesystem::remove(file);
    const auto picture = Pictures::Decode(bytes.value_or(""));
    ASSERT_TRUE(picture);
    Begin();
    // Only the red left half of the saved picture should show at 20. Had it been saved mirrored,
    // blue would be there.
    Draws->Draw(*picture, Transform2::At({16, 0}), picture->Size);
    Draws->End();
    EXPECT_EQ(At(8, 8), "0000FF");
    EXPECT_EQ(At(20, 8), "FF0000");
}

TEST_F(CanvasTest, DrawsTheSceneThroughItsCameras) {
    SortingLayers::Define({"Back", "Front"});
    const auto add = [&](const char* layer, int order, Color color, Vec3 place) {
        const auto sprite = SceneObject::Create("sprite")->Add<SpriteRenderer>();
        sprite->Picture = Pictures::White();
        sprite->Size = {1, 1};
        sprite->SortingLayer = SortingLayers::Id(layer);
        sprite->Order = order;
        sprite->Paint.Tint = color;
        sprite->Object().SetPosition(place);
        return Ref<SceneObject>(&sprite->Object());
    };
    const auto eye = SceneObject::Create("camera")->Add<Camera>();
    eye->Object().SetPosition({0, 0, -10});
    // Half the height is 2 units, so 4 units fill the 64 pixels.
    eye->OrthographicSize = 2; // 16 pixels a unit
    add("Front", 0, Red, {0, 0, 0});
    add("Back", 9, Green, {0.5f, 0, 0});
    const auto lent = add("Front", 0, Green, {0, 1.5f, 0});
    // A lent object is left out of DrawScene, hence the blue at (32, 8), and appears only where
    // DrawObject puts it. At 8 pixels a unit that is from 46 to 54.
    SceneRenderer::LendToUi(lent);
    for (const bool isOrthographic : {true, false}) {
        eye->IsOrthographic = isOrthographic;
        // At 10 units the half height is 10 * tan(11.31°) = 2, as above, so the same pixels can be
        // expected from both kinds of camera.
        eye->FieldOfView = 22.62f; // shows the same at a distance of 10
        // The second point lies deeper, where the two kinds of camera differ. Drawing and
        // WorldToScreen must agree there as well.
        for (const Vec3 point : {Vec3(0, 0, 0), Vec3(1, -0.5f, 4)}) {
            const Vec2 seen = SceneView::Through(*eye, Draws->Size()).ToPixels(point), told = eye->WorldToScreen(point);
            EXPECT_NEAR(seen.x, told.x, 0.01f);
            EXPECT_NEAR(seen.y, told.y, 0.01f);
        }
        Begin();
        SceneRenderer::DrawScene(*Draws);
        SceneRenderer::DrawObject(*Draws, *lent, {50, 50}, 8);
        Draws->End();
        // The green has the higher order, 9 against 0, but the layer counts first.
        EXPECT_EQ(At(38, 32), "FF0000"); // the front covers the back
        EXPECT_EQ(At(44, 32), "00FF00");
        EXPECT_EQ(At(32, 8), "0000FF");
        EXPECT_EQ(At(52, 52), "00FF00");
        EXPECT_EQ(At(56, 56), "0000FF");
    }
}

TEST_F(CanvasTest, MakesObjectsFromTemplates) {
    LogCapture log;
    SortingLayers::Define({"Default", "Monster"});
    // Layers are found by name when the template is made into an object, so they have to be
    // defined before.
    SceneTemplate::DefineObjectLayers({"Default", "Monster"});
    const auto slime = Samples->Load<SceneTemplate>("Slime", "object")->Instantiate();
    EXPECT_EQ(slime->Name(), "Slime");
    EXPECT_EQ(slime->Tag(), "Monster");
    EXPECT_EQ(slime->Position(), Vec3(1, 2, 0));
    const auto puppet = slime->Get<Puppet>();
    ASSERT_TRUE(puppet);
    EXPECT_EQ(puppet->Skin(), "red");
    EXPECT_TRUE(puppet->IsPlaying("move"));
    EXPECT_EQ(puppet->SortingLayer, 1);
    EXPECT_EQ(puppet->Order, 3);
    const auto root = slime->FindChild("HpRoot");
    EXPECT_EQ(root->Layer(), 1); // as its parent
    EXPECT_FALSE(root->IsActive());
    // The child's place is relative to its parent at (1, 2, 0): the template puts it half a unit
    // higher and one nearer.
    EXPECT_EQ(root->Position(), Vec3(1, 2.5f, -1));
    // An unknown component is reported, and the rest of the object is made all the same.
    EXPECT_TRUE(log.Contains("no component Unknown is known"));
}

TEST_F(CanvasTest, DrawsAFullScreenOfText) {
    // More letters than the sheets hold: they are emptied on the way and every text still appears.
    const std::u32string all = [] {
        std::u32string characters;
        for (char32_t character = 0x4e00; character < 0x4e00 + 600; ++character) characters += character;
        return characters;
    }();
    for (int size = 30; size < 60; size += 3) {
        Begin();
        // Ten lines of 60 letters, all drawn over one another in the corner. Each begins with a
        // full block, which makes the pixel looked at white at every size.
        for (std::size_t i = 0; i < all.size(); i += 60) {
            const std::string text = "█" + FromCodePoints(all.substr(i, 60));
            Draws->DrawText(TextLayout(text, {.Size = static_cast<float>(size)}), {});
        }
        Draws->End();
        EXPECT_EQ(At(10, 20), "FFFFFF");
    }
}
