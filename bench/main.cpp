#include <QApplication>
#include <benchmark/benchmark.h>

int main(int argc, char **argv) {
    // Screens need an application; their windows go nowhere.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QApplication application{argc, argv};
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
