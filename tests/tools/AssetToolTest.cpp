/*
 * Runs the real asset tool as a child process on a small asset folder and checks what it makes
 * with the engine's own reader. The fixture writes the sources, a test adds or changes some, Run
 * calls the tool, and Open then finds a bundle through the list that the tool wrote, so Run has to
 * come before Open. Output and cache lie beside the assets and last for the whole test, so a
 * second Run meets what the first one left.
 */
#include "engine/bundles/Bundle.h"
#include "engine/base/Json.h"
#include "engine/sound/Mixer.h"
#include "tests/TestFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

using namespace Engine;

/// A small game's assets in a folder of their own, and the tool that makes bundles from them.
class AssetToolTest : public testing::Test {
protected:
    AssetToolTest() {
        // Clears what a run that broke off before its destructor may have left behind.
        std::filesystem::remove_all(_folder);
        // A row with Package Monstr_100 and Model slime:ice turns the template into
        // objects/Monstr_100/slime:ice.xml. The rule "{0}" then names the bundle after what the
        // first star matched, Monstr_100. In the template, {Model.0} is slime and {Model.1} is
        // ice.
        Write("bundles.json", R"({"rows": [{"table": "MonsterConfig", "like": "objects/monster.xml",
                                            "makes": "objects/{Package}/{Model}.xml"}],
                                  "bundles": {"-": ["objects/*.xml", "units/*", "pictures/*/*", "sounds/*.txt"],
                                              "Sound": ["sounds/*/*.txt"], "{0}": ["objects/*/*.xml"],
                                              "Config": ["tables/*"]}})");
        Write("sounds/instruments.txt", "instrument pipe\n  sine decay 1 sustain 0.9 release 0.1\n");
        // Eight steps at tempo 240 last 60 / 240 = 0.25 seconds each, which makes the 2 seconds
        // that the music test expects.
        Write("sounds/music/round.txt", "loop\ntempo 240\npart pipe\n  A4 - - - | E4 - - -\n");
        Write("objects/monster.xml", R"(<object name="{Model}"><Puppet unit="{Model.0}" skin="{Model.1}"/></object>)");
        // The script draws three pictures of 40 by 30, each with a rectangle of 20 by 15 at 10, 5,
        // and a unit whose skins swap its body for the ice or the fire picture. It writes into the
        // folder that it gets as its second argument.
        Write("pictures/draw.py", R"(import json, os, sys
out = sys.argv[2]
os.makedirs(out + "/units")
pictures = []
for name in ("slime", "slime-ice", "slime-fire"):
    svg = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"><rect x="10" y="5" width="20" height="15" fill="#F00"/></svg>'
    open(out + "/" + name + ".svg", "w").write(svg)
    pictures.append(dict(package="Units", name=name, file=name + ".svg", width=40, height=30, border=None, scale=1))
json.dump(pictures, open(out + "/pictures.json", "w"))
skins = dict(ice=dict(body="slime-ice"), fire=dict(body="slime-fire"))
json.dump(dict(parts=[dict(name="body", picture="slime")], skins=skins, clips=[]), open(out + "/units/slime.json", "w"))
)");
    }
    ~AssetToolTest() override { std::filesystem::remove_all(_folder); }

    void Write(const std::string& name, const std::string& text) {
        MakeFolder((_folder / "assets" / name).parent_path());
        WriteFileWhole(_folder / "assets" / name, text);
    }

    /// What the tool prints, and whether it was content.
    std::pair<std::string, bool> Run() {
        // The tool is looked for beside the test program, so the working folder does not matter.
        const Path tool = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "asset-tool";
        const std::string place = _folder.string();
        // Leak reports would make the exit status nonzero and pass for a fault of the assets, so
        // they are off. The pipe carries only standard output, hence 2>&1 to catch the error
        // messages too.
        const std::string command = "ASAN_OPTIONS=detect_leaks=0 " + tool.string() + " --assets " + place +
                                    "/assets --out " + place + "/out --cache " + place + "/cache 2>&1";
        FILE* pipe = popen(command.c_str(), "r");
        std::string output;
        char block[512];
        while (const std::size_t count = std::fread(block, 1, sizeof block, pipe)) output.append(block, count);
        // pclose waits for the tool to end and gives its exit status, where 0 means success.
        return {output, pclose(pipe) == 0};
    }

    /// The bundle of this name, by the list that the game reads.
    std::shared_ptr<Bundle> Open(const std::string& name) {
        const auto versions = ParseJson(ReadFile(_folder / "out/Version.txt").value_or(""));
        for (const Json& version : versions.value_or(Json::array())) {
            if (version["AssetName"] != name) continue;
            // The hash is part of the file name, so the name alone is not enough to find the file.
            return Bundle::Open(_folder / "out" / (name + '_' + version["AssetHash"].get<std::string>()));
        }
        return nullptr;
    }

    Path _folder = TestFolder("asset-tool-test");
};

TEST_F(AssetToolTest, MakesABundleForARowWithJustWhatItsTemplateNames) {
    Write("tables/MonsterConfig.tsv", "Id\tPackage\tModel\n100\tMonstr_100\tslime:ice\n");
    Run();
    const std::shared_ptr<Bundle> bundle = Open("Monstr_100");
    ASSERT_TRUE(bundle);
    EXPECT_TRUE(bundle->Find("slime:ice", "object"));
    EXPECT_TRUE(bundle->Find("slime", "unit"));
    const auto atlas = ParseJson(bundle->Find("atlas")->Bytes);
    ASSERT_TRUE(atlas);
    // The row asks for the ice skin, so its picture comes along, while the fire picture, which
    // only the other skin uses, stays out.
    EXPECT_TRUE((*atlas)["pictures"].contains("slime-ice"));
    EXPECT_FALSE((*atlas)["pictures"].contains("slime-fire"));
    // The empty border is cut off, and where the rest stood is kept.
    EXPECT_EQ((*atlas)["pictures"]["slime"]["size"], Json({40, 30}));
    EXPECT_EQ((*atlas)["pictures"]["slime"]["offset"], Json({10, 5}));
    EXPECT_EQ((*atlas)["pictures"]["slime"]["at"][2], 20);

    EXPECT_NE(Run().first.find("0 of "), std::string::npos) << "an unchanged run makes nothing";

    // Bundles that nothing asks for any more go, and only they.
    WriteFileWhole(_folder / "out/photos/summer.jpg", "mine");
    WriteFileWhole(_folder / "out/letter_to_mother.txt", "mine");
    Write("tables/MonsterConfig.tsv", "Id\tPackage\tModel\n100\tMonstr_100\tslime:fire\n");
    Run();
    // The old bundle and the new one would differ in the hash after this prefix, so a former
    // bundle left in place would make the count 2.
    EXPECT_EQ(std::ranges::count_if(std::filesystem::directory_iterator(_folder / "out"), [](const auto& entry) {
                  return entry.path().filename().string().starts_with("Monstr_100_");
              }), 1);
    EXPECT_TRUE(std::filesystem::exists(_folder / "out/photos/summer.jpg"));
    EXPECT_TRUE(std::filesystem::exists(_folder / "out/letter_to_mother.txt"));
}

TEST_F(AssetToolTest, MusicComesRoundWithoutASeam) {
    Run();
    const std::shared_ptr<Bundle> bundle = Open("Sound");
    ASSERT_TRUE(bundle);
    const std::shared_ptr<AudioClip> clip = bundle->Load<AudioClip>("round");
    ASSERT_TRUE(clip);
    EXPECT_NEAR(clip->Length(), 2, 0.001f);
    // Less than half a byte for each frame: the clip is kept packed, as plain 16-bit samples would
    // need at least two.
    EXPECT_LT(clip->PackedFile().size(), clip->FrameCount() / 2);

    const auto voice = std::make_shared<AudioVoice>(
        AudioVoice{.Clip = clip, .Stream = std::make_unique<MusicStream>(clip), .Gain = 1, .IsLooping = true});
    Mixer::AddVoice(voice);
    const std::size_t round = clip->FrameCount();
    std::vector<float> samples(2 * 3 * round);
    Mixer::Mix(samples.data(), 3 * round);
    // The pipe's tones are smooth: a click is a bend that is sharper than theirs.
    const auto sharpestBend = [&](std::size_t from, std::size_t to) {
        float bend = 0;
        // The second difference of three neighbours in the left channel: 0 on a straight line, 0.1
        // for a sudden step from 0 to 0.1. It reads one frame before and one after the range, so
        // from must be at least 1 and to must stay below the number of frames mixed.
        for (std::size_t i = 2 * from; i < 2 * to; i += 2)
            bend = std::max(bend, std::abs(samples[i - 2] - 2 * samples[i] + samples[i + 2]));
        return bend;
    };
    // The measure is taken inside the first round, 500 frames away from both ends, so that a click
    // at a seam cannot raise the limit it is judged by.
    const float ofTones = sharpestBend(500, round - 500);
    EXPECT_GT(ofTones, 0);
    for (const std::size_t seam : {round, 2 * round}) EXPECT_LT(sharpestBend(seam - 500, seam + 500), 2 * ofTones);
    // Compares frame 500 to the end of the first round with the same stretch of the third, value
    // for value. The opening is left out because the first round follows silence and not another
    // round.
    EXPECT_TRUE(std::equal(&samples[1000], &samples[2 * round], &samples[4 * round + 1000])) << "rounds are alike";
}

TEST_F(AssetToolTest, NamesFaultsWithFileAndLine) {
    // The expected line number is that of the faulty line in Text: "part trumpet" is the second
    // line, the one with H9 the third. For the tag that is never closed only the file name is
    // asked for.
    const struct {
        const char *File, *Text, *Fault;
    } cases[] = {
        {"sounds/effects/bad.txt", "seconds 1\npart trumpet\n  C4\n", "bad.txt:2: error: no such instrument"},
        {"sounds/effects/bad.txt", "seconds 1\npart pipe\n  C4 H9\n", "bad.txt:3: error: unknown note \"H9\""},
        {"objects/Drop/Coin.xml", "<object>\n  <Sprite picture=\"gone\"/>\n</object>", "Coin.xml:2: error: no such picture: gone"},
        {"objects/Drop/Coin.xml", "<object>\n  <Sprite\n</object>", "Coin.xml:"},
        {"tables/MonsterConfig.tsv", "Id\tPackage\tModel\n100\tMonstr_100\tghost\n", "MonsterConfig.tsv:2: error: no such unit: ghost"},
        {"pictures/draw.py", "x = 1\nraise ValueError('no ink')\n", "draw.py:2: error: ValueError: no ink"},
    };
    for (const auto& one : cases) {
        // Each case has to start from good assets, or its fault would turn up again in the next
        // run. An empty text stands for a file that was not there, which is then removed; of these
        // files only draw.py exists beforehand and is written back.
        const std::string before = ReadFile(_folder / "assets" / one.File).value_or("");
        Write(one.File, one.Text);
        const auto [output, isFine] = Run();
        EXPECT_FALSE(isFine) << one.Fault;
        EXPECT_NE(output.find(one.Fault), std::string::npos) << one.Fault << "\n" << output;
        if (before.empty()) std::filesystem::remove(_folder / "assets" / one.File);
        else Write(one.File, before);
    }
}
