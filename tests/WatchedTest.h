#pragma once
// The base of every fixture that runs the game: a test fails on each logged error that it has not announced.
//
//     ExpectError("there is no such box");

#include "game/app/helpers/ErrorWatch.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

namespace Morvell {

class WatchedTest : public testing::Test {
protected:
    ~WatchedTest() override {
        std::map<std::string, int> errors;
        for (const std::string& error : _watch.Errors()) ++errors[error];
        for (const std::string& part : _expected)
            if (std::ranges::none_of(errors, [&](const auto& error) { return Has(error.first, part); }))
                ADD_FAILURE() << "This error was announced and did not come: " << part;
        for (const auto& [error, count] : errors)
            if (std::ranges::none_of(_expected, [&](const std::string& part) { return Has(error, part); }))
                ADD_FAILURE() << "Logged " << count << " time(s) and not announced with ExpectError: " << error;
    }

    /// Errors with this in their text belong to the test; at least one must come.
    void ExpectError(std::string part) { _expected.push_back(std::move(part)); }

private:
    static bool Has(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }

    ErrorWatch _watch;
    std::vector<std::string> _expected;
};

} // namespace Morvell
