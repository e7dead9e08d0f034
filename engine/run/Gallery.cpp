/*
 * Shows the gallery window, or any single layout, either live or as saved pictures. RunGallery
 * makes the UI bundles known, creates the window and, for the gallery alone, a Gallery object that
 * fills the lists and stages once in its constructor. From then on it works through the runtime's
 * callbacks: the fixed step moves the balls' physics, and each frame places the sprites and starts
 * the next clips. The scene objects hang below stages that the Gallery remembers and destroys.
 */
#include "engine/run/Gallery.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/bundles/Bundle.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Puppet.h"
#include "engine/draw/SceneTemplate.h"
#include "engine/physics/Physics2D.h"
#include "engine/run/GalleryCast.h"
#include "engine/run/Runtime.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiStyle.h"
#include "engine/ui/UiTransition.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <map>

namespace Engine {

namespace {

// Holds what the window's own layout cannot do by itself: list renderers, hosted scenes, the
// balls' physics and the clock for the clips. A missing bundle, template or puppet leaves its
// stage empty and the rest goes on.
class Gallery : public RefTarget {
public:
    Gallery(Runtime& runtime, Ref<UiComponent> window, const Path& assets)
        : _window(window), _bundle(OpenBundle(assets, "Gallery")), _cast(window->GetCom("Com_Cast"), assets) {
        window->GetButton("Btn_Close")->OnClick.Set(this, [](UiTouch&) { Device::Quit(); });
        FillLists(window->GetCom("Com_Lists"));
        // Must be done before the first frame: Frame plays `_prize` without a test, and it is set
        // in here.
        FillStages(window->GetCom("Com_Moving"));
        runtime.OnFixedStep.Add<&Gallery::StepBalls>(this);
        runtime.OnFrame.Add<&Gallery::Frame>(this);
        runtime.OnFrame.Add<&GalleryCast::Frame>(&_cast);
    }

    // Only the stages are listed in `_objects`; blocks, balls and the comet were created below
    // them. An empty Ref is skipped.
    ~Gallery() override {
        for (const Ref<SceneObject>& object : _objects)
            if (object) object->Destroy();
    }

private:
    static constexpr std::array Things = {"heap-gold", "potion-red", "chest-gem", "crown",         "potion-blue",
                                          "gift",      "book-skill", "heart",     "potion-green",  "map",
                                          "feather",   "key-gold",   "scroll",    "advance-stone", "mushroom"};
    // The 15 names repeat, so index 15 is heap-gold again and the grid of 1000 cells needs no more
    // pictures.
    static std::string Thing(int index) { return std::string("ui://Public/") + Things[index % Things.size()]; }

    // Lists: plain, looping, virtual, and with rows of different kinds.

    static void FillCell(int index, Ref<UiObject> item) {
        // The item is used without a test, so a list with this renderer needs components that have
        // both Loader_Icon and Text_Num. The number shown starts at 1, the index at 0.
        const Ref<UiComponent> cell = item.As<UiComponent>();
        cell->GetLoader("Loader_Icon")->SetUrl(Thing(index));
        cell->GetText("Text_Num")->SetText(fmt::format("{}", index + 1));
    }

    // Each list gets its renderer, and the mixed one its provider too, before its count, so that
    // no row can be asked for before it can be filled.
    static void FillLists(Ref<UiComponent> page) {
        const Ref<UiList> rows = page->GetList("List_Rows");
        rows->SetItemRenderer([](int index, Ref<UiObject> item) {
            static constexpr std::array names = {"Dame Lantern", "Old Bartholomew", "Wisp of the North", "Pip"};
            const Ref<UiComponent> row = item.As<UiComponent>();
            row->GetLoader("Loader_Head")->SetUrl(fmt::format("ui://Public/touxiang{}", index + 1));
            row->GetText("Text_Name")->SetText(names[index % names.size()]);
            // Row 0 reads chapter 12 with 30 stars, row 3 chapter 9 with 18. The stars would fall
            // below zero from index 8 on, so a longer list needs another formula.
            row->GetText("Text_Info")->SetText(fmt::format("Chapter {}, {} stars", 12 - index, 30 - index * 4));
        });
        rows->SetNumItems(4);
        const Ref<UiList> loop = page->GetList("List_Loop");
        loop->SetItemRenderer(FillCell);
        loop->SetNumItems(12);
        const Ref<UiList> grid = page->GetList("List_Grid");
        grid->SetItemRenderer(FillCell);
        grid->SetNumItems(1000);
        const Ref<UiList> mixed = page->GetList("List_Mixed");
        // Rows 0, 3 and 6 are headlines, the other six are notices. The renderer below has to
        // repeat the same test, because it looks for Loader_Icon only in a notice.
        mixed->SetItemProvider(
            [](int index) { return std::string("ui://Gallery/") + (index % 3 == 0 ? "Com_Headline" : "Com_Notice"); });
        mixed->SetItemRenderer([](int index, Ref<UiObject> item) {
            const Ref<UiComponent> row = item.As<UiComponent>();
            row->GetText("Text_Name")
                ->SetText(index % 3 == 0 ? fmt::format("Day {}", index / 3 + 1) : "A letter has come for you");
            // Steps of 4 through the 15 things give each of the six notices another picture: row 1
            // has number 4, row 4 has 16 and so number 1, row 8 has 32 and so number 2.
            if (index % 3) row->GetLoader("Loader_Icon")->SetUrl(Thing(index * 4));
        });
        mixed->SetNumItems(9);
    }

    // Things that move.

    Ref<SceneObject> Stage(Ref<UiGraph> graph, float pixelsPerUnit, Vec2 offset = Vec2(0)) {
        // Every scene in the window starts here: a new root object is hosted by the graph at the
        // given scale and put on the list that the destructor clears. What is made below it needs
        // no entry of its own.
        const Ref<SceneObject> object = SceneObject::Create("Stage");
        graph->SetSceneObject(object, pixelsPerUnit);
        graph->SetHostedOffset(offset);
        _objects.push_back(object);
        return object;
    }

    // A puppet that Frame leads through its clips, with the text that names the one playing.
    // `Next` only counts up; it is brought into range where it is used.
    struct Actor {
        Ref<Puppet> Body;
        Ref<UiText> Name;
        std::vector<std::string> Clips;
        std::size_t Next = 0;
    };

    // Gives an empty Ref when there is no Gallery bundle or it lacks the template, so callers must
    // test the result.
    Ref<SceneObject> AddTemplate(Ref<SceneObject> stage, const std::string& name) const {
        const auto made = _bundle ? _bundle->Load<SceneTemplate>(name, "object") : nullptr;
        return made ? made->Instantiate(stage) : nullptr;
    }

    void AddActor(Ref<UiGraph> graph, Ref<UiText> name, const std::string& unit, float scale,
                  std::vector<std::string> clips) {
        const Ref<SceneObject> object = AddTemplate(Stage(graph, scale, {0, graph->Height() * 0.3f}), unit);
        // Without a puppet there is nothing to play, so no actor is listed, though its stage stays
        // in the graph.
        Actor actor{object ? object->GetInChildren<Puppet>() : nullptr, name, {}, 0};
        if (!actor.Body) return;
        // The names are wishes; those the puppet lacks are dropped here, so Frame can play
        // whatever it finds in `Clips`. If none is left the actor is kept and Frame passes it
        // over.
        for (const std::string& clip : clips)
            if (actor.Body->HasClip(clip)) actor.Clips.push_back(clip);
        _actors.push_back(std::move(actor));
    }

    void FillStages(Ref<UiComponent> page) {
        AddActor(page->GetGraph("Graph_Unit"), page->GetText("Text_Clip"), "slime", 240,
                 {"idle", "move", "preattack", "attack", "skill", "hitted", "dead", "bron"});
        AddActor(page->GetGraph("Graph_Hero"), page->GetText("Text_HeroClip"), "mage", 130,
                 {"Hero_Idle", "Hero_Perattack", "Hero_Attack", "Hero_Attackover", "Hero_Rightwalk", "Hero_Leftwalk",
                  "Hero_Hit", "Hero_Dead", "Hero_Relife", "Hero_Eat", "Hero_Win"});
        if (const Ref<SceneObject> effect = AddTemplate(Stage(page->GetGraph("Graph_Effect"), 60, {0, 20}), "level-up"))
            _effect = effect->GetInChildren<ParticleSystem>();
        const Ref<SceneObject> trail = Stage(page->GetGraph("Graph_Trail"), 80);
        const UiStyle& style = UiStyle::Current();
        const Ref<LineRenderer> line = trail->Add<LineRenderer>();
        line->Points = {{-1, -0.9f, 0}, {-0.3f, 0.8f, 0}, {0.4f, -0.8f, 0}, {1, 0.9f, 0}};
        line->Width = 0.05f;
        line->Start = style.ColorOf("gold/0.5");
        line->End = style.ColorOf("rose/0.5");
        // The comet carries the trail and its own dot. It is only created here; Frame moves it,
        // and without that movement there would be no way to trail along.
        _comet = SceneObject::Create("Comet", trail);
        const Ref<TrailRenderer> tail = _comet->Add<TrailRenderer>();
        tail->Seconds = 0.6f;
        tail->Width = 0.22f;
        tail->Start = style.ColorOf("teal-light");
        tail->End = style.ColorOf("teal/0");
        AddSprite(_comet, "ui://engine/dot", 0.26f, style.ColorOf("white"));
        AddBalls(page->GetGraph("Graph_Balls"));

        _prize = page->GetCom("Com_Prize")->GetTransition("OpenEffect");
        // The transition itself tells when to switch the owner's State page: to 1 at ShowRays and
        // back to 0 at Done, so that each new play in Frame starts from page 0 if the last one
        // came to its end.
        _prize->SetHook("ShowRays", [this] { _prize->Owner()->SetPage("State", 1); });
        _prize->SetHook("Done", [this] { _prize->Owner()->SetPage("State", 0); });
    }

    static void AddSprite(Ref<SceneObject> object, const char* picture, float size, Color tint) {
        const Ref<SpriteRenderer> sprite = object->Add<SpriteRenderer>();
        sprite->Picture = Pictures::Find(picture);
        sprite->Size = Vec2(size);
        sprite->Paint.Tint = tint;
    }

    /// 500 balls between walls and a few blocks.
    void AddBalls(Ref<UiGraph> graph) {
        constexpr float Scale = 45, Speed = 27; // the speed of a volley
        const Ref<SceneObject> stage = Stage(graph, Scale);
        // Half the graph in world units, less a margin of 0.25. A graph of 450 x 360 gives 450 /
        // 90 - 0.25 = 4.75 and 360 / 90 - 0.25 = 3.75.
        const Vec2 half = graph->Size() / (2 * Scale) - Vec2(0.25f);
        for (const float side : {-1.f, 1.f}) {
            // A wall 2 thick whose middle lies 1 beyond `half` has its inner face just at `half`.
            // The extra 4 in length carries it 2 past each corner, as far as the outer face of its
            // neighbours, so no gap is left for a ball.
            _physics.AddBox({side * (half.x + 1), 0}, {2, half.y * 2 + 4}, {});
            _physics.AddBox({0, side * (half.y + 1)}, {half.x * 2 + 4, 2}, {});
        }
        static constexpr std::array blocks = {"tile-rose", "tile-leaf", "tile-gold", "tile-sky", "tile-violet"};
        for (std::size_t i = 0; i < blocks.size(); ++i) {
            // The five blocks stand at -0.72, -0.36, 0, 0.36 and 0.72 of the half width, by turns
            // below and above the middle.
            const Vec2 place{(static_cast<float>(i) - 2) * half.x * 0.36f, (i % 2 ? 0.3f : -0.25f) * half.y};
            _physics.AddBox(place, Vec2(1.5f), {});
            const Ref<SceneObject> block = SceneObject::Create("Block", stage);
            block->SetLocalPosition({place, 0});
            AddSprite(block, (std::string("ui://Style/") + blocks[i]).c_str(), 1.6f, {});
        }
        // All balls start near the top at the same speed, for a cosine and sine of one angle have
        // the length 1; 6.28 is just short of a full turn. Every tenth is drawn as a larger glow,
        // 50 in all, but has the same circle in the physics. The plain dot's 0.16 is twice the
        // circle's 0.08.
        for (int i = 0; i < 500; ++i) {
            const BodyId ball = _physics.AddBody({Random::Range(-0.9f, 0.9f) * half.x, half.y * 0.85f});
            _physics.AddBodyCircle(ball, 0.08f, {}, ~0u, 0);
            const float angle = Random::Range(0.f, 6.28f);
            _physics.SetVelocity(ball, Vec2(std::cos(angle), std::sin(angle)) * Speed);
            const Ref<SceneObject> object = SceneObject::Create("Ball", stage);
            AddSprite(object, i % 10 ? "ui://engine/dot" : "ui://engine/glow", i % 10 ? 0.16f : 0.6f,
                      UiStyle::Current().ColorOf(i % 10 ? "teal-light" : "teal"));
            _balls.emplace_back(ball, object);
        }
    }

    // Always the fixed length, however long a frame takes. Frame then asks for positions by the
    // share of the step that has passed, so the balls do not jerk when frames and steps fall
    // apart.
    void StepBalls() { _physics.Step(Time::FixedDelta); }

    void Frame(float) {
        const float now = static_cast<float>(Time::Now());
        for (const auto& [ball, object] : _balls)
            object->SetLocalPosition({_physics.PositionInStep(ball, Time::StepShare()), 0});
        // Unequal speeds in x and y make a winding curve that stays within 1 to the sides and 0.8
        // up and down.
        if (_comet) _comet->SetLocalPosition({std::sin(now * 2.3f), std::sin(now * 3.7f) * 0.8f, 0});
        for (Actor& actor : _actors) {
            // `_nextClip` is moved on only after this loop, so that all actors change in the same
            // frame. Moved on before it, the test would hold every actor back. It starts at 0, so
            // the first frame already plays something.
            if (actor.Clips.empty() || now < _nextClip) continue;
            // With 8 clips, the counts 0 to 7 play each once and count 8 is the first again.
            const std::string& clip = actor.Clips[actor.Next++ % actor.Clips.size()];
            actor.Body->Play(clip, true);
            actor.Name->SetText(clip);
        }
        if (now < _nextClip) return;
        _nextClip = now + 1.6f;
        _prize->Play();
        if (_effect) _effect->Play();
    }

    Ref<UiComponent> _window;
    std::shared_ptr<Bundle> _bundle;
    GalleryCast _cast;
    std::vector<Ref<SceneObject>> _objects;
    std::vector<Actor> _actors;
    Ref<ParticleSystem> _effect;
    Ref<SceneObject> _comet;
    Ref<UiTransition> _prize;
    Physics2D _physics;
    std::vector<std::pair<BodyId, Ref<SceneObject>>> _balls;
    float _nextClip = 0;
};

/// Makes the layouts and pictures of all UI bundles in the folder known.
void AddUiBundles(const Path& assets) {
    UiPackages::Add("Login", OpenBundle(assets, "Login")); // the style sheet comes with it
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(assets, none)) {
        const std::string fileName = file.path().filename().string();
        // The package is what stands before the mark: "GalleryUiAsset_12ab" is added as "Gallery".
        // Files without the mark are passed over.
        const std::size_t end = fileName.rfind("UiAsset_");
        if (end != std::string::npos) UiPackages::Add(fileName.substr(0, end), Bundle::Open(file.path()));
    }
}

} // namespace

// Compares what stands before the last underscore, so "Gallery_12ab" fits "Gallery" but
// "GalleryUiAsset_12ab" does not. A name without any underscore is compared whole. With several
// fits the first in the folder's order wins, and that order is not fixed. A folder that cannot be
// opened gives nullptr, not an exception.
std::shared_ptr<Bundle> OpenBundle(const Path& assets, const std::string& name) {
    std::error_code none;
    for (const auto& file : std::filesystem::directory_iterator(assets, none)) {
        const std::string fileName = file.path().filename().string();
        if (fileName.substr(0, fileName.rfind('_')) == name) return Bundle::Open(file.path());
    }
    return nullptr;
}

void RunGallery(Runtime& runtime, const Path& assets, const Path& pictures, const std::string& layout) {
    // Has to come before Create, which looks the layout up among the packages added here.
    AddUiBundles(assets);
    const std::string address = "ui://" + (layout.empty() ? "Gallery/Panel_Gallery" : layout);
    const Ref<UiComponent> window = UiPackages::Create(address).As<UiComponent>();
    if (!window) throw Error("there is no layout " + address);
    UiRoot::Instance().AddChild(window);
    if (window->Size() != UiRoot::Instance().Size()) window->Centre();
    std::unique_ptr<Gallery> gallery;
    // A single layout is shown as it was built, without list contents or stages. The object lives
    // in this function, so it is there for as long as the runtime runs below.
    if (layout.empty()) gallery = std::make_unique<Gallery>(runtime, window, assets);
    if (runtime.Settings().Show == RuntimeSettings::Display::Window) return runtime.Run();

    const int pages = layout.empty() ? 5 : 1;
    for (int page = 0; page < pages; ++page) {
        window->SetPage("page", page);
        // Lets the page move for a while before it is taken: five pages are 6 seconds in all,
        // enough for the clips to change in between.
        runtime.Advance(1.2f);
        const Path file =
            pictures / (layout.empty() ? fmt::format("gallery-{}.png", page + 1) : window->Name() + ".png");
        // A picture that could not be saved is not reported here, and the next page follows all
        // the same.
        if (runtime.SavePicture(file)) LogInfo("Saved {}", file.string());
    }
}

} // namespace Engine
