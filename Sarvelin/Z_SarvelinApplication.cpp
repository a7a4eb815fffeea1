// What the host needs of the module to open its main window.
#include "Sarvelin/screens/Z_Pac_Sarvelin.h"
#include "host/module/Z_VeskApplication.h"

class Z_SarvelinApplicationInitialiser final : public Z_VeskApplicationInitialiser {
public:
    std::unique_ptr<Z_Pac_Basis> CreateMainPac() override {
        return std::make_unique<Z_Pac_Sarvelin>(Z_PacRunAsMainPac{}, nullptr);
    }
    QString GetStartPageKey() const override { return u"ZST_START_PAGE"_s; }
};

class Z_SarvelinApplication final : public Z_VeskApplication {
public:
    std::unique_ptr<Z_VeskApplicationInitialiser> CreateInitialiser() override {
        return std::make_unique<Z_SarvelinApplicationInitialiser>();
    }
};

// A new one each time, which belongs to the host.
extern "C" Z_VeskApplication *create_sarvelin_application() { return new Z_SarvelinApplication; }
