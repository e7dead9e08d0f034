/*
 * Fills and empties the registry of tables. The InitConfig for a bundle only gathers texts and
 * hands them to the other one, which runs the four shares and sets _isInit last, so a thread that
 * sees true finds them done. PreLoad clears the flag first, which lets a later InitConfig load
 * again.
 */
#include "game/config/ConfigService.h"

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "game/config/RowText.h"

namespace Morvell {

bool RowIndex::Add(const IConfig& row, std::string_view table, const TableReport& report) {
    if (row.IsEmpty) return false;
    // emplace leaves an existing entry alone, so the first row with an id stays the one that is
    // found.
    if (_dict.emplace(row.Id, &row).second) return true;
    report({std::string(table), row.Line, "Id", fmt::format("{} is there twice", row.Id)});
    return false;
}

void ConfigService::PreLoad() {
    _isInit = false;
    ForgetShare<0>(), ForgetShare<1>(), ForgetShare<2>(), ForgetShare<3>();
}

void ConfigService::InitConfig(const Engine::Bundle& bundle) {
    if (_isInit) return;
    TableTexts tables;
    for (const Engine::BundleEntry& entry : bundle.Entries())
        if (entry.Kind == "table") tables.emplace(entry.Key, entry.Bytes);
    InitConfig(tables, [](const TableFault& fault) {
        Engine::LogError("error with [Morvell.{}] : {}", fault.Table, fault.Text());
    });
}

void ConfigService::InitConfig(const TableTexts& tables, const TableReport& report) {
    if (_isInit) return;
    InitShare<0>(tables, report), InitShare<1>(tables, report);
    InitShare<2>(tables, report), InitShare<3>(tables, report);
    _isInit = true;
}

TableTexts ReadTableFolder(const std::string& folder) {
    TableTexts tables;
    std::error_code error;
    // With error passed, a folder that can't be opened gives no iterations and so an empty result.
    for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
        if (file.path().extension() != ".tsv") continue;
        if (auto text = Engine::ReadFile(file.path())) tables.emplace(file.path().stem().string(), std::move(*text));
    }
    return tables;
}

} // namespace Morvell
