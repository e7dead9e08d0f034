// Assets are loaded with their dependencies, used and given back.

#include "engine/draw/Puppet.h"
#include "engine/draw/SceneTemplate.h"
#include "game/app/root/SceneParts.h"
#include "game/resources/framework/EditorResourceController.h"
#include "game/resources/framework/ResourceController.h"
#include "game/resources/framework/SceneObjectPoolServices.h"
#include "game/resources/framework/utility/Utility.h"
#include "tests/framework/FrameworkFixture.h"

namespace Morvell::Framework {

namespace {
// Builds a small package on disk and loads from it. AddBundle has to run before StartPackage,
// because the list is read while the package is initialised. Load then collects the assets and
// messages, and ExpectAllGivenBack returns the assets and checks that the pools are empty.
class LoaderTest : public FrameworkTest {
protected:
    ResourceService& StartPackage(const std::string& variant = "") {
        ResourceService& resources = Start(ResourceMode::Package, Pack / "package");
        DefineSceneParts();
        // The variant has to be chosen before InitResources; afterwards the controller refuses it,
        // as RefusesWhatComesAtTheWrongTime shows.
        resources.Controller().SetCurrentVariant(variant);
        Await("the package list", [&](auto done) { resources.InitResources(done); });
        return resources;
    }

    /// A bundle with the text "<name>/it.text" and the scene "<name>/Town.level".
    void AddBundle(const ResourceName& name, LoadType type, std::vector<std::string> dependencies = {}) {
        BundleWriter writer;
        // The text begins with the full name, so its first letters tell which bundle, and which
        // variant, an asset came from.
        writer.Add("it", "text", name.FullName() + std::string(1000, '.'));
        writer.Add("Town", "object", "<object/>");
        std::string bytes = writer.Finish();
        // Length and checksum describe the plain bytes, so they are taken before Scramble works on
        // them in place.
        const ResourceFile file{type, static_cast<int>(bytes.size()), Utility::Verifier::GetCrc32(bytes)};
        file.Scramble(bytes);
        WriteFileWhole(Pack / "package" / (name.FullName() + ".bundle"), bytes);
        // The variant is left out here: ten.en and ten.pt both offer ten/it.text.
        const std::string folder = name.Name() + "/";
        // absent.text is listed but was not put into the bundle, which gives the failure test an
        // asset that the list promises and the bundle lacks.
        _list.Resources.push_back(
            {name,
             file,
             0,
             0,
             {{folder + "it.text", dependencies}, {folder + "Town.level"}, {folder + "absent.text"}}});
        WriteFileWhole(Pack / "package" / "version.bundle", WriteResourceList(ListKind::Package, _list));
    }

    /// Waits until all loads have ended; each adds to `Heard`.
    void Load(std::initializer_list<const char*> names) {
        const LoadAssetCallbacks<const BundleEntry> callbacks{
            [&](auto&, auto asset, float, auto&) { Loaded.push_back(asset), Heard += asset->Bytes.substr(0, 3); },
            {[&](auto&, auto, auto& message, auto&) { Heard += message; }}};
        for (const char* name : names) ResourceService::Instance().LoadAsset(name, callbacks);
        Player->Until("the loads",
                      [] { return ResourceService::Instance().Controller().GetAllLoadAssetInfos().empty(); });
    }

    static int Records() {
        int count = 0;
        for (const ObjectPoolBase* pool : ObjectPoolService::Instance().GetAllObjectPools()) count += pool->Count();
        return count;
    }
    /// Nothing holds anything: a pass for each link of the longest chain empties the pools.
    void ExpectAllGivenBack() {
        // exchange empties Loaded first, and the old list dies with the loop, so the test itself
        // keeps no asset alive while the pools are emptied.
        for (const auto& asset : std::exchange(Loaded, {})) ResourceService::Instance().UnloadAsset(asset);
        // With one needing two and two needing ten, ten becomes unused only after two has been
        // released, so a single pass would not do.
        for (int pass = 0; pass < 8; ++pass) ObjectPoolService::Instance().ReleaseAllUnused();
        EXPECT_EQ(Records(), 0);
    }

    std::vector<std::shared_ptr<const BundleEntry>> Loaded;
    std::string Heard;

private:
    ResourceList _list;
};
} // namespace

TEST_F(LoaderTest, ARealTemplateIsLoadedUsedAndReleased) {
    WritePack(Programs / "assets", 1);
    ResourceService& resources = StartPackage();
    const std::string slime = "Monstr_100/slime.object";
    std::shared_ptr<SceneTemplate> loaded;
    std::string dependency;
    resources.LoadAsset<SceneTemplate>(slime,
                                       {[&](auto&, auto asset, float, auto&) { loaded = asset; },
                                        {.DependencyAsset = [&](auto&, auto& name, auto...) { dependency = name; }}});
    Player->Until("the template", [&] { return loaded != nullptr; });
    EXPECT_EQ(dependency, "Monstr_100/slime.unit");
    EXPECT_TRUE(loaded->Instantiate()->GetInChildren<Puppet>());
    // The asset pool releases every 120 and lets records expire after 120, so two intervals have
    // gone by here. The three records are the template, its unit and the bundle that holds them.
    Player->Advance(250);
    EXPECT_EQ(Records(), 3) << "it is still held";
    const std::weak_ptr<SceneTemplate> watched = loaded;
    resources.UnloadAsset(std::exchange(loaded, nullptr));
    // 620 covers five release intervals of 120: the dependency and the bundle can follow only
    // after the template has gone.
    Player->Advance(620);
    EXPECT_EQ(Records(), 0);
    EXPECT_TRUE(watched.expired());

    SceneObjectPoolServices& objects = SceneObjectPoolServices::Instance();
    const Ref<SceneObject> parent = SceneObject::Create("Board");
    const Ref<SceneObject> first = objects.Spawn1(slime),
                           second = objects.Spawn1(slime, Vec3(1, 2, 0), Vec3(0), parent);
    EXPECT_NE(first, second);
    EXPECT_EQ(second->Position(), Vec3(1, 2, 0));
    // Spawn1 and Spawn10 keep separate pools, so the object is unknown to UnSpawn10.
    EXPECT_TRUE(ThrownBy([&] { objects.UnSpawn10(first); }).starts_with("Can not find target in object pool"));
    objects.UnSpawn1(first);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(objects.Spawn1(slime), first);
    objects.UnSpawn1(first);
    objects.UnSpawn1(second);
    const auto given = resources.LoadAssetSync<SceneTemplate>(slime);
    objects.UnSpawnMapItem(objects.SpawnMapItem("unknown", Vec3(0), Vec3(0), Vec3(2), parent, given));
    objects.ReleasetMapItem();
    resources.UnloadAsset(given);
    Player->Advance(21);
    EXPECT_FALSE(first || second);
    ExpectAllGivenBack();
    // The expected error is announced before the call that reports it.
    ExpectError("未找到资源 unknown");
    EXPECT_FALSE(objects.Spawn1000("unknown"));
}

TEST_F(LoaderTest, SharesWhatIsAskedForTwiceInEveryWayOfStoring) {
    // A diamond: one needs two and six, and both need ten. Together with the chosen variant of ten
    // they cover four ways of storing.
    AddBundle({"one"}, LoadType::LoadFromFile, {"two/it.text", "six/it.text"});
    AddBundle({"two"}, LoadType::LoadFromMemory, {"ten/it.text"});
    AddBundle({"six"}, LoadType::LoadFromMemoryAndQuickDecrypt, {"ten/it.text"});
    AddBundle({"ten", "en"}, LoadType::LoadFromFile);
    AddBundle({"ten", "pt"}, LoadType::LoadFromMemoryAndDecrypt);
    ResourceService& resources = StartPackage("pt");
    Load({"one/it.text", "one/it.text", "ten/it.text"});
    // ten was asked for last but is heard first, because one has to wait for two and six.
    EXPECT_EQ(Heard, "tenoneone");
    EXPECT_TRUE(Loaded[0]->Bytes.starts_with("ten.pt"));
    EXPECT_EQ(Loaded[1], Loaded[2]);
    // The asset goes into Loaded as well, since a synchronous load is one more use that must be
    // given back.
    EXPECT_EQ(Loaded.emplace_back(resources.LoadAssetSync<const BundleEntry>("one/it.text")), Loaded[1]);
    ExpectAllGivenBack();
    Loaded.push_back(resources.LoadAssetSync<const BundleEntry>("one/it.text"));
    // Four assets and four bundles: ten counts once although two others need it.
    EXPECT_EQ(Records(), 8);
    ExpectAllGivenBack();
}

TEST_F(LoaderTest, AFailureIsToldOnceAndHoldsNothing) {
    AddBundle({"good"}, LoadType::LoadFromFile);
    AddBundle({"junk"}, LoadType::LoadFromFile);
    AddBundle({"lost"}, LoadType::LoadFromMemory);
    // Two dependencies fail here, after a good one. The request must be told of junk alone, and
    // good must be given back.
    AddBundle({"needy"}, LoadType::LoadFromFile, {"good/it.text", "junk/it.text", "lost/it.text"});
    AddBundle({"stray"}, LoadType::LoadFromFile, {"good/it.text", "nowhere"});
    AddBundle({"ring"}, LoadType::LoadFromFile, {"ring/it.text"});
    WriteFileWhole(Pack / "package" / "junk.bundle", "junk");
    std::filesystem::remove(Pack / "package" / "lost.bundle");
    ResourceService& resources = StartPackage();
    const std::pair<const char*, const char*> cases[] = {
        {"nowhere", "Can not load asset 'nowhere'."},
        {"junk/it.text", "Can not load asset bundle from file"},
        {"lost/it.text", "Can not load asset bundle '"},
        {"good/absent.text", "Can not load asset 'good/absent.text' from asset bundle which is not exist."},
        {"needy/it.text", "Can not load dependency asset 'junk/it.text', internal status 'NotExist'"},
        {"stray/it.text", "Can not load dependency asset 'nowhere' when load asset 'stray/it.text'."},
        {"ring/it.text", "Can not load dependency asset 'ring/it.text' when"},
    };
    for (const auto& [name, message] : cases) {
        SCOPED_TRACE(name);
        Load({name});
        EXPECT_TRUE(Heard.starts_with(message)) << Heard;
        // Clears Heard for the next case and checks that no message names lost/it.text, so needy
        // has not reported its second broken dependency too.
        EXPECT_EQ(std::exchange(Heard, "").find("lost/it.text'"), std::string::npos);
        EXPECT_NE(ThrownBy([&] { resources.LoadAssetSync(name); }), "");
        ExpectAllGivenBack();
    }
    // The asset exists but holds text, so asking for it as a template must fail and leave no use
    // behind.
    EXPECT_NE(ThrownBy([&] { resources.LoadAssetSync<SceneTemplate>("good/it.text"); }), "");
    ExpectAllGivenBack();
}

TEST_F(LoaderTest, CallbacksMayLoadUnloadAndShutDown) {
    AddBundle({"one"}, LoadType::LoadFromFile, {"two/it.text"});
    AddBundle({"two"}, LoadType::LoadFromMemory);
    ResourceService& resources = StartPackage();
    auto& controller = static_cast<ResourceController&>(resources.Controller());
    for (const LoaderPool pool : {LoaderPool::Asset, LoaderPool::Resource}) // what is given back goes at once
        controller.SetSettingsOf(pool, {.AutoReleaseInterval = 1, .Capacity = 0, .ExpireTime = 1});
    int loads = 0;
    std::function<void(std::shared_ptr<const BundleEntry>)> onLoad = [&](auto asset) {
        resources.UnloadAsset(asset);
        // Two loads start the run, and the first three callbacks each ask for another: 2 + 3 = 5
        // callbacks, the last two adding none.
        if (++loads < 4) resources.LoadAsset("one/it.text", onLoad);
    };
    for (int i = 0; i < 2; ++i) resources.LoadAsset("one/it.text", onLoad);
    Player->Until("the loads", [&] { return loads == 5; });
    ExpectAllGivenBack();

    // The first callback shuts the controller down and the other two must stay silent, so the
    // count goes from 5 to 6.
    onLoad = [&](auto) { ++loads, controller.Shutdown(); };
    for (const char* name : {"one/it.text", "two/it.text", "two/it.text"}) resources.LoadAsset(name, onLoad);
    Player->Advance(1);
    EXPECT_EQ(loads, 6);
    EXPECT_TRUE(controller.GetAllLoadAssetInfos().empty());
}

TEST_F(LoaderTest, TheServicesEndWhileObjectsAreOutAndLoadsRun) {
    WritePack(Programs / "assets", 1);
    ResourceService& resources = StartPackage();
    const std::string slime = "Monstr_100/slime.object";
    SceneObjectPoolServices& objects = SceneObjectPoolServices::Instance();
    const Ref<SceneObject> held = objects.Spawn10(slime), idle = objects.Spawn10(slime);
    objects.UnSpawn10(idle);
    // Still waiting when the services end, so its callback must not be heard.
    resources.LoadAsset<SceneTemplate>(slime, [&](auto) { Heard += "late"; });
    GameService::ShutDown();
    // The frame listener is still attached, so GameService::Update runs after the shutdown as
    // well.
    Player->Advance(1);
    EXPECT_FALSE(held || idle);
    EXPECT_EQ(Heard, "");
}

TEST_F(LoaderTest, ScenesAreAddedAndLeaveOneByOne) {
    AddBundle({"Levels"}, LoadType::LoadFromFile);
    ResourceService& resources = StartPackage();
    const std::string town = "Levels/Town.level";
    Await("the scene", [&](auto done) { resources.LoadScene(town, {[=](auto&, float, auto&) { done(); }}); });
    // The same scene is now in twice, and both copies have the name Town.
    resources.LoadSceneSync(town);
    // The first unload leaves one copy, the second leaves none, and the third finds nothing and
    // calls the failure callback: hence "++-".
    for (const bool isOneLeft : {true, false, false}) {
        resources.UnloadScene(town, {[&](auto&, auto&) { Heard += "+"; }, [&](auto&, auto&) { Heard += "-"; }});
        Player->Advance(0.1f);
        EXPECT_EQ(static_cast<bool>(SceneObject::FindInScene("Town")), isOneLeft);
    }
    EXPECT_EQ(Heard, "++-");
    ExpectAllGivenBack();
}

TEST_F(LoaderTest, RefusesWhatComesAtTheWrongTime) {
    AddBundle({"one"}, LoadType::LoadFromFile);
    IResourceController& controller = StartPackage().Controller();
    // StartPackage has already run InitResources, so the settings that belong before it are
    // refused. The messages are compared whole, letter for letter.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { controller.InitResources([] {}); }, "You can not use InitResources at this time."},
        {[&] { controller.UnloadScene("Town.level", {}, 1); }, "Unload scene callbacks is invalid."},
        {[&] { controller.CheckVersionList(1); }, "You can not use CheckVersionList without updatable resource mode."},
        {[&] { controller.SetResourceMode(ResourceMode::Updatable); },
         "You can not change resource mode at this time."},
        {[&] { controller.SetCurrentVariant("en"); }, "You can net set current variant at this time."},
        {[&] { controller.SetUpdateRetryCount(1); }, "You can not use UpdateRetryCount at this time."},
        {[&] { controller.SetReadOnlyPath("a"); }, "You must set readonly path before add load resource agent helper."},
    };
    for (const auto& [call, message] : cases) EXPECT_EQ(ThrownBy(call), message);

    EditorResourceController editor;
    editor.SetSettingsOf(LoaderPool::Asset, controller.SettingsOf(LoaderPool::Asset));
    // The editor's controller ignores the mode, so its status stays Unspecified.
    editor.SetResourceMode(ResourceMode::Updatable);
    EXPECT_EQ(editor.SettingsOf(LoaderPool::Asset), (LoaderPoolSettings{120, 2048, 120, 0}));
    EXPECT_EQ(editor.Status().ResourceMode, ResourceMode::Unspecified);
    // To the editor's controller a file on disk counts as an asset, while the name from the
    // package gives nothing.
    EXPECT_TRUE(editor.HasAsset(Pack / "package" / "one.bundle") && !editor.LoadAssetSync("one/it.text"));
}

} // namespace Morvell::Framework
