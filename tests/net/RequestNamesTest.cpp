// A slip in the table of requests would silently give a request no mask and let a double tap buy twice.

#include "game/net/RemoteMethod.h"
#include "server/requests/AllRequests.h"

#include <gtest/gtest.h>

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

} // namespace Morvell
