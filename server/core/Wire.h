#pragma once
// The form of requests and answers between the game and its server:
//
//     sign=<32 hex digits>&data=<record as JSON>&id=<number>&time=<seconds>
//     {"code":0,"message":"","data":{...}}
//
// Nothing in the body is escaped, and the record may hold "&id=" itself, so it is taken apart from its end.

#include "engine/base/JsonFwd.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Morvell::Server {

inline constexpr std::size_t LongestBody = 1u << 20, LongestText = 256u << 10; // bytes
inline constexpr std::size_t LongestList = 2000;

struct SignedRequest {
    std::string_view Sign;
    std::string_view Data;
    std::int64_t Id = 0;
};

/// What stands in a body; none when it has not this form.
std::optional<SignedRequest> ReadBody(std::string_view body);
/// Whether somebody who knows the salt has signed it.
bool IsSigned(std::string_view body, std::string_view salt);
/// Whether all lists, objects and texts in a record keep the bounds above.
bool IsBounded(const Engine::Json& record);
/// A body as the game sends it.
std::string WriteBody(std::string_view data, std::int64_t id, std::int64_t time, std::string_view salt);

std::string WriteAnswer(int code, const std::string& message, const Engine::Json& data);

} // namespace Morvell::Server
