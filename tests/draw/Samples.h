/*
 * Builds the bundle in memory, so the tests need no files on disk. It paints and packs one page of
 * pixels, adds JSON and XML entries that refer to each other by name, and opens the finished
 * bytes. Tests rely on the exact numbers here, such as clip lengths and event times.
 */
#pragma once
// A small bundle with pictures, a unit with its clips, an effect and an object.

#include "engine/bundles/Bundle.h"

#include <zstd.h>

#include <string>

inline std::shared_ptr<Engine::Bundle> SampleBundle() {
    // A page of 8 x 4 pixels: a red square, and a white one with a black edge.
    std::string page = "PAGE";
    // Writes each number as four bytes, lowest first: 8 becomes 08 00 00 00.
    for (const int number : {8, 4, 1})
        for (int shift = 0; shift < 32; shift += 8) page += static_cast<char>(number >> shift);
    std::string pixels;
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 8; ++x) {
            // At x = 0 the pixel is ff 00 00, at (5, 1) it is ff ff ff, and at (4, 0) it is black.
            const char red = x < 4 || (x > 4 && x < 7 && y > 0 && y < 3) ? '\xff' : '\0', others = x < 4 ? '\0' : red;
            pixels += {red, others, others, '\xff'};
        }
    // The pixels take 8 * 4 * 4 = 128 bytes, so 256 hold them even if they do not shrink; a larger
    // page needs more.
    char packed[256];
    page.append(packed, ZSTD_compress(packed, sizeof packed, pixels.data(), pixels.size(), 1));
    Engine::BundleWriter writer;
    writer.Add("page-0", "atlas-page", page);
    writer.Add("atlas", "atlas", R"({"pages": ["page-0"], "pictures": {
        "red": {"at": [0, 0, 4, 4], "size": [8, 4], "offset": [4, 0]},
        "frame": {"at": [4, 0, 4, 4], "border": [1, 1, 1, 1]},
        "frame@German": {"at": [0, 0, 4, 4]}}})");
    // The skin "unused" names an absent picture on purpose. Both clip files have a "move", and the
    // first one listed wins.
    writer.Add("slime", "unit", R"({"scale": 0.01, "bones": [["root", "", 0, 0], ["body", "root", 0, -50]],
        "parts": [{"name": "body", "bone": "body", "picture": "frame", "at": [0, 0]}],
        "skins": {"red": {"body": "red"}, "unused": {"body": "not-in-this-bundle"}}, "clips": ["own", "common"]})");
    // The events stand out of order on purpose, and the last falls on the clip's end.
    writer.Add("own", "clips", R"({
        "move": {"length": 1, "ease": "linear", "bones": {"body": {"move": [[0, 0, 0], [1, 100, 0]]}}},
        "attack": {"length": 0.5, "events": [[0.3, "OnAttackPrimary"], [0.1, "OnStart"], [0.5, "OnLast"]]}})");
    writer.Add("common", "clips", R"({"move": {"length": 9}, "blink": {"length": 0}})");
    writer.Add("spark", "effect", R"({"emitters": [{"burst": 10, "life": [0.2, 0.5], "speed": 3}]})");
    writer.Add("glow", "effect", R"({"length": 0.5, "loop": true, "emitters": [{"rate": 20, "life": 0.1}]})");
    writer.Add("Slime", "object", R"(<object layer="Monster" tag="Monster" at="1 2">
        <Puppet unit="slime" skin="red" clip="move" sorting="Monster" order="3"/>
        <object name="HpRoot" at="0 0.5 -1" scale="2" active="false"><Particles effect="glow"/></object>
        <Unknown/></object>)");
    return Engine::Bundle::OpenBytes(writer.Finish());
}
