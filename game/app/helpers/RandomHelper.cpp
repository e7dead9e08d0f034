/*
 * Draws random numbers within a range and picks entries by weight. Every draw except RandUInt64
 * passes through RandomNumber, which checks the range. The RandomByWeight forms reduce texts to
 * pairs and pairs to plain weights, where the draw is made.
 */
#include "game/app/helpers/RandomHelper.h"

#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "game/app/helpers/StringHelper.h"

#include <numeric>

namespace Morvell {

int RandomHelper::RandomNumber(int lower, int upper) {
    if (upper < lower) throw Error("a random number needs a range");
    return Random::Range(lower, upper);
}

int RandomHelper::RandomByWeight(const std::vector<int>& weights) {
    const int drawn = RandomNumber(0, std::accumulate(weights.begin(), weights.end(), 0));
    int sum = 0;
    // With weights 1 and 3 the draw is 0 to 3: 0 picks index 0, the rest index 1. If all weights
    // are 0, no sum exceeds the draw and the loop runs out.
    for (std::size_t i = 0; i < weights.size(); ++i)
        if ((sum += weights[i]) > drawn) return static_cast<int>(i);
    return 0;
}

int RandomHelper::RandomByWeight(const std::vector<std::pair<int, int>>& ids) {
    if (ids.empty()) throw Error("there is nothing to choose from");
    std::vector<int> weights;
    for (const auto& [id, weight] : ids) weights.push_back(weight);
    return ids[static_cast<std::size_t>(RandomByWeight(weights))].first;
}

int RandomHelper::RandomByWeight(const std::vector<std::string>& strs) {
    std::vector<std::pair<int, int>> ids;
    for (const std::string& text : strs) {
        // An empty text becomes id 0 because ToIntArr returns one 0 for it; an id without a weight
        // gets weight 0.
        const std::vector<int> parts = StringHelper::ToIntArr(text, ':');
        ids.emplace_back(parts[0], parts.size() > 1 ? parts[1] : 0);
    }
    return RandomByWeight(ids);
}

float RandomHelper::GetRandomNumberSign(int lower, int upper) {
    const auto number = static_cast<float>(RandomNumber(lower, upper));
    return RandomNumber(0, 2) == 0 ? -number : number;
}

std::string RandomHelper::RandomLetter() {
    std::string letters;
    for (int i = 0; i < 3; ++i) letters += static_cast<char>(RandomNumber('A', 'Z'));
    return letters;
}

std::uint64_t RandomHelper::RandUInt64() { return Random::Bits(); }

} // namespace Morvell
