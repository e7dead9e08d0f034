#pragma once
// What is wrong with the assets. Faults are gathered, so that one run of the build names them all.

#include "engine/base/Files.h"

#include <string>

namespace AssetTool {

/// Prints "file:line: reason" as compilers do. Line 0: the fault has no line. May be called from all threads.
void ReportFault(const Engine::Path& file, int line, const std::string& reason);
int FaultCount();

/// The line (from 1) that the byte `offset` of `text` stands in.
int LineAt(std::string_view text, std::size_t offset);

} // namespace AssetTool
