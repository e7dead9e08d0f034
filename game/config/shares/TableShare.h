#pragma once
// Loads and forgets a quarter of all tables; each file of this folder compiles one. The code of all tables takes one
// compiler most of a minute, and everything that needs assets waits for it.

#include "game/config/AllRows.h"
#include "game/config/ConfigService.h"
#include "game/config/RowText.h"

namespace Morvell {

template <class Row> void ACategory<Row>::BeginInit(const TableReport& report) {
    for (const Row& row : Data)
        if (Add(row, RowName<Row>(), report)) _all.push_back(&row);
}

template <int Share> void ConfigService::InitShare(const TableTexts& tables, const TableReport& report) {
    AllRows::ForEachOf<Share, 4>([&]<class Row>() {
        const auto text = tables.find(RowName<Row>());
        if (text == tables.end()) return report({std::string(RowName<Row>()), 0, "", "no such table"});
        _table<Row> = new ACategory<Row>;
        _table<Row>->Data = ReadTable<Row>(text->first, text->second, report);
        _table<Row>->BeginInit(report);
    });
}

template <int Share> void ConfigService::ForgetShare() {
    AllRows::ForEachOf<Share, 4>([]<class Row>() {
        delete _table<Row>;
        _table<Row> = nullptr;
    });
}

} // namespace Morvell
