/*
 * Times a list view with 5,000 and 50,000 rows: once from new rows to the painted picture, once
 * for sorting alone. Rows() pads the numbers in the first column with zeros, so that their order
 * as text is also their order as numbers.
 */
#include "host/widgets/Z_ListView.h"

#include <benchmark/benchmark.h>

namespace {

Z_ListItemList Rows(int count) {
    Z_ListItemList rows;
    for (int i = 0; i < count; ++i)
        rows.Add({u"System %1"_s.arg(i, 6, 10, QChar{u'0'}), u"Rollladensystem %1"_s.arg(i), i * 0.5}, i);
    return rows;
}

// From the rows to the first picture of the list.
void OpenList(benchmark::State &state) {
    const Z_ListItemList rows = Rows(int(state.range(0)));
    Z_ListView list;
    for (const int width : {150, 250, 100}) list.AddColumn(u"column"_s, width);
    list.Sort(0);
    list.resize(800, 600);
    for (auto _ : state) {
        list.SetItems(rows);
        benchmark::DoNotOptimize(list.grab());
    }
}
BENCHMARK(OpenList)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);

void SortList(benchmark::State &state) {
    Z_ListView list;
    for (const int width : {150, 250, 100}) list.AddColumn(u"column"_s, width);
    list.SetItems(Rows(int(state.range(0))));
    bool ascending = false;
    // The direction flips with each pass; otherwise the rows would already lie in the wanted order
    // after the first.
    for (auto _ : state) list.Sort(0, std::exchange(ascending, !ascending));
}
BENCHMARK(SortList)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);

} // namespace
