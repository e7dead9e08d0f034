#pragma once
// How the pipeline treats a request, by its name. A request whose name is not in the table is sent once, may wait twice
// and shows no mask.

#include <string_view>
#include <vector>

namespace Morvell {

struct RemoteMethodAttribute {
    int RetryCount = 0;         ///< new attempts after a lost connection; Endless: until it succeeds
    bool AllowMutl = true;      ///< false: a second one is dropped while the first is on its way
    bool ShowMask = false;      ///< the player waits behind a mask when it takes longer; it holds back, too
    std::string_view Rival{};   ///< may use up what this one needs: while it is on its way, this one is dropped
    bool IgnoreTimeout = false; ///< nobody hears of a lost connection
    bool IsOptional = false;    ///< not every server knows it: nobody hears of its failure
    bool HoldsBack = false;     ///< later requests are not sent until it has ended: they must not overtake it
    bool LocksTouches = false;  ///< nothing can be tapped until it has ended or the mask has come
    bool KeepsOrder = false;    ///< a later one of the same name is not sent until it has ended
    bool SaysAll = false;       ///< a later one of the same name replaces one that waits; its caller hears nothing

    static constexpr int Endless = -1;
    static const RemoteMethodAttribute& Of(std::string_view method);
    static std::vector<std::string_view> Names(); ///< all that stand in the table
};

} // namespace Morvell
