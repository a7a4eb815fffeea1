// The requests that write files.
#include "Sarvelin/service/ZSarvelinService.h"
#include "Sarvelin/service/Z_Sarvelin_ExportAufmass.h"

#include "Sarvelin/usecases/Z_Uc_Art2Mawi.h"

Answer ZSarvelinService::FillExportAufmassData(ServiceContext &context) {
    return Z_Sarvelin_ExportAufmass{context.GetWorkSpace(), context.Arg(u"aufmass_data_dir")}.Run();
}

Answer ZSarvelinService::FillArt2Mawi(ServiceContext &context) {
    // Starts at 0 if the request names no number. It is a variable outside the lambda because the
    // export is given it and the answer hands it back.
    int fileNumber = context.Arg(u"CurrentFileNbr", 0);
    const bool written = ZGuarded([&] {
        return Z_Uc_Art2Mawi{&context.GetWorkSpace()}.ExportArtikel(context.Arg(u"hersteller"), context.Arg(u"FileName"),
                                                                    fileNumber, context.Arg(u"isolanguagecode"),
                                                                    context.Arg(u"isowaehrungcode"));
    });
    // Both fields are written whether the export succeeded or not, so the asker must read "okfail"
    // before relying on the number.
    Answer answer = CreateAnswer();
    answer->Add(u"okfail"_s, written);
    answer->Add(u"CurrentFileNbr"_s, fileNumber);
    return answer;
}
