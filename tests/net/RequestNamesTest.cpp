// The game and the server name their requests alike. A slip in the table of requests would silently give a request no
// mask and let a double tap buy twice.

#include "game/net/RemoteMethod.h"
#include "server/requests/AllRequests.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

namespace Morvell {

TEST(RequestNames, TheServerKnowsEachNameOfTheTable) {
    Server::Requests requests;
    Server::AddAllRequests(requests);
    std::set<std::string_view> seen;
    for (const std::string_view name : RemoteMethodAttribute::Names()) {
        EXPECT_TRUE(seen.insert(name).second) << name << " stands twice";
        EXPECT_TRUE(requests.Find(std::string(name))) << "the server does not answer " << name;
    }
}

/// Requests are sent from one folder only, and each text there that is a single word is the name of one.
TEST(RequestNames, TheServerAnswersEachRequestOfTheGame) {
    Server::Requests requests;
    Server::AddAllRequests(requests);
    const auto isLetter = [](unsigned char each) { return std::isalnum(each) || each == '_'; };
    std::set<std::string> sent;
    for (const auto& file : std::filesystem::directory_iterator(REQUEST_SOURCES)) {
        std::ifstream source(file.path());
        for (std::string piece; std::getline(source, piece, '"');)
            if (!piece.empty() && std::ranges::all_of(piece, isLetter)) sent.insert(piece);
    }
    for (const std::string& name : sent)
        EXPECT_TRUE(requests.Find(name) || requests.Find("test/" + name)) << "the server does not answer " << name;
    for (const std::string_view name : RemoteMethodAttribute::Names())
        EXPECT_TRUE(sent.contains(std::string(name))) << "nobody sends " << name;
}

} // namespace Morvell
