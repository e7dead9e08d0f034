#include "game/config/ConfigService.h"

#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "game/config/AllRows.h"
#include "game/config/RowText.h"

namespace Morvell {

bool RowIndex::Add(const IConfig& row, std::string_view table, const TableReport& report) {
    if (row.IsEmpty) return false;
    if (_dict.emplace(row.Id, &row).second) return true;
    report({std::string(table), row.Line, "Id", fmt::format("{} is there twice", row.Id)});
    return false;
}

template <class Row> void ACategory<Row>::BeginInit(const TableReport& report) {
    for (const Row& row : Data)
        if (Add(row, RowName<Row>(), report)) _all.push_back(&row);
}

void ConfigService::PreLoad() {
    _isInit = false;
    AllRows::ForEach([]<class Row>() {
        delete _table<Row>;
        _table<Row> = nullptr;
    });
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
    AllRows::ForEach([&]<class Row>() {
        const auto text = tables.find(RowName<Row>());
        if (text == tables.end()) return report({std::string(RowName<Row>()), 0, "", "no such table"});
        _table<Row> = new ACategory<Row>;
        _table<Row>->Data = ReadTable<Row>(text->first, text->second, report);
        _table<Row>->BeginInit(report);
    });
    _isInit = true;
}

TableTexts ReadTableFolder(const Engine::Path& folder) {
    TableTexts tables;
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(folder, error)) {
        if (file.path().extension() != ".tsv") continue;
        if (auto text = Engine::ReadFile(file.path())) tables.emplace(file.path().stem().string(), std::move(*text));
    }
    return tables;
}

} // namespace Morvell
