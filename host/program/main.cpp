// The host as a program: it opens the database, loads the module and shows its window or sends it a request.
#include "host/base/Z_Resource.h"
#include "host/data/Z_WorkSpace.h"
#include "host/exchange/Z_XMLDOMDocument.h"
#include "host/module/IForeignServiceProvider.h"
#include "host/module/Z_NeighbourStandIns.h"
#include "host/module/Z_Settings.h"
#include "host/module/Z_SingletonManager.h"
#include "host/module/Z_UcServer.h"
#include "host/module/Z_VeskApplication.h"
#include "host/screen/Z_Pac_Basis.h"
#include "host/screen/Z_Screens.h"
#include "host/screen/Z_UserScript.h"
#include "host/upgrade/Z_Upgrade.h"

#include <QApplication>
#include <QCommandLineParser>
#include <QDir>
#include <QLibrary>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include <langinfo.h>
#include <locale.h>

namespace {

// Ends the program with one line for the user.
class StartFailure : public std::runtime_error {
public:
    explicit StartFailure(const QString &text) : std::runtime_error{text.toStdString()} {}
};

struct Options {
    QString database;
    bool example = false;
    // The word "request", its name, then its arguments as "key=value". The word alone asks for the list of all.
    QStringList request;
};

Options ReadOptions(const QStringList &arguments) {
    QCommandLineParser parser;
    parser.setOptionsAfterPositionalArgumentsMode(QCommandLineParser::ParseAsPositionalArguments);
    const QCommandLineOption database{
        u"database"_s,
        u"Works on this database: a file, which is made when it is missing, or postgresql://rollladen@server/name."_s,
        u"database"_s};
    const QCommandLineOption example{
        u"example"_s, u"Works on example data: on a database of their own, or on --database when that is empty."_s};
    const QCommandLineOption help{{u"h"_s, u"help"_s}, u"Shows this help."_s};
    parser.addOptions({database, example, help});
    parser.addPositionalArgument(u"request"_s,
                                 u"Sends a request and prints the answer as XML; without a name it lists the requests."_s,
                                 u"[request [NAME key=value ...]]"_s);
    if (!parser.parse(arguments)) throw StartFailure{parser.errorText()};
    if (parser.isSet(help)) {
        // The parser asks the application for the program's name, but that is made when the options are known.
        std::fputs(qUtf8Printable(parser.helpText().replace(u"<executable_name>"_s, u"sarvelin"_s)), stdout);
        std::exit(0);
    }

    Options options{parser.value(database), parser.isSet(example), parser.positionalArguments()};
    if (parser.isSet(database) && options.database.isEmpty()) throw StartFailure{u"--database needs a file or an address"_s};
    if (!options.request.isEmpty() && options.request[0] != u"request")
        throw StartFailure{u"expected: request NAME key=value ..."_s};
    return options;
}

// The module's library, known by its exported functions alone.
class Module {
public:
    Module() : library_{QCoreApplication::applicationDirPath() + u"/libsarvelin32.so"_s} {
        if (!library_.load()) throw StartFailure{library_.errorString()};
    }
    ~Module() { Function<void()>("Release_sarvelin32_ServiceProvider")(); }
    Module(const Module &) = delete;

    IForeignServiceProvider &GetServiceProvider() {
        return *Function<IForeignServiceProvider *()>("ZGet_sarvelin32_ServiceProvider")();
    }
    std::unique_ptr<Z_VeskApplication> CreateApplication() {
        return std::unique_ptr<Z_VeskApplication>{Function<Z_VeskApplication *()>("create_sarvelin_application")()};
    }

private:
    template <class Signature> Signature *Function(const char *name) {
        const auto function = reinterpret_cast<Signature *>(library_.resolve(name));
        if (!function) throw StartFailure{library_.errorString()};
        return function;
    }

    QLibrary library_;
};

// Everything that stands before the module and goes after it.
class Host {
public:
    explicit Host(const QString &database) {
        const QString language = ZGetSettings().GetSystemSetting().GetLanguageKey();
        QLocale::setDefault(QLocale{language});
        if (language != u"de") ZGetResource().SetLanguage(language);

        Z_Error error;
        workspace_ = Z_WorkSpace::Open(database, error);
        if (!workspace_) throw StartFailure{error.GetDetails().join(u' ')};
        auto info = std::make_unique<Z_VeskStartUpInfo>();
        workspace_->SetUser(info->GetUserId());
        ZGetVeskApplication().SetWorkSpace(workspace_.get());
        ZGetVeskApplication().SetStartUpInfo(std::move(info));
        ZRegisterNeighbourStandIns();
    }
    ~Host() {
        ZGetUcServer().ReleaseAll();
        Z_SingletonManager::ReleaseAll();
        ZGetVeskUserManager().CloseEditMode();
        ZGetVeskApplication().SetWorkSpace(nullptr);
    }
    Host(const Host &) = delete;

    Z_WorkSpace &GetWorkSpace() { return *workspace_; }

private:
    std::unique_ptr<Z_WorkSpace> workspace_;
};

void ListRequests(IForeignServiceProvider &provider) {
    for (const Z_RequestInfo &request : provider.CreateRequestInfoListe()) {
        QString line = request.name;
        for (const QString &key : request.needs) line += u' ' + key + (key.contains(u'=') ? u""_s : u"="_s);
        for (const QString &key : request.takes) line += u" [%1=]"_s.arg(key);
        std::printf("%s\n", qUtf8Printable(line));
    }
}

QString WhyNoAnswer(IForeignServiceProvider &provider, const QString &name, const Z_ExchangeItemClass &arguments) {
    const auto requests = provider.CreateRequestInfoListe();
    const auto request = std::ranges::find_if(requests, [&](const Z_RequestInfo &info) { return EqualNoCase(info.name, name); });
    if (request == requests.end()) return u"there is no request \"%1\"; \"request\" without a name lists all"_s.arg(name);
    QStringList missing;
    for (const QString &key : request->needs)
        if (!arguments.GetItemValueNotNull(key.section(u'=', 0, 0))) missing << key.section(u'=', 0, 0);
    return missing.isEmpty() ? u"no answer to \"%1\""_s.arg(name) : u"\"%1\" needs %2"_s.arg(name, missing.join(u", "_s));
}

void SendRequest(IForeignServiceProvider &provider, const QStringList &request) {
    Z_ExchangeItemClass arguments{u"request"_s};
    for (const QString &argument : request.mid(2)) {
        const qsizetype equals = argument.indexOf(u'=');
        if (equals < 1) throw StartFailure{u"expected key=value instead of \"%1\""_s.arg(argument)};
        arguments.Add(argument.left(equals), argument.mid(equals + 1));
    }
    const auto answer = provider.FillExchangeContainer(request[1], arguments, nullptr);
    if (!answer) throw StartFailure{WhyNoAnswer(provider, request[1], arguments)};
    const QByteArray text = ToXML(*answer).GetText();
    if (std::fwrite(text.constData(), 1, size_t(text.size()), stdout) != size_t(text.size()) || std::fflush(stdout) != 0)
        throw StartFailure{u"the answer could not be written"_s};
}

// Nobody reads yet what it reports: that is the answer, or stands beside the failure.
std::vector<IErrorHandler::Line> RunUpgrade(Z_WorkSpace &workspace, IForeignServiceProvider &provider) {
    Z_ErrorLog log;
    const Z_ErrorHandlerCookie cookie{log};
    const bool isUpToDate = ZRunUpgrade(workspace, provider);
    // Several steps may meet the same.
    std::vector<IErrorHandler::Line> reports;
    for (const auto &line : log.GetLines())
        if (!std::ranges::count(reports, line.text, &IErrorHandler::Line::text)) reports.push_back(line);
    if (isUpToDate) return reports;
    QStringList texts{ZGetText(u"ZST_MSG_UPGRADE_FEHLER"_s)};
    for (const auto &line : reports) texts << line.text;
    throw StartFailure{texts.join(u' ')};
}

int ShowWindow(Module &module) {
    const auto application = module.CreateApplication();
    const auto initialiser = application->CreateInitialiser();
    const auto mainPac = initialiser->CreateMainPac();
    return mainPac->Start() ? QApplication::exec() : 1;
}

// Its folder is the program's own. One that was typed is there, or is a mistake.
QString GetPresetDatabase(bool example) {
    const QString folder = ZGetSettings().GetSystemSetting().GetBaseFolder();
    QDir{}.mkpath(folder);
    return folder + (example ? u"beispiel.db"_s : u"sarvelin.db"_s);
}

int Run(const Options &options) {
    if (options.request.size() == 1) {
        Module module;
        ListRequests(module.GetServiceProvider());
        return 0;
    }
    Host host{options.database.isEmpty() ? GetPresetDatabase(options.example) : options.database};
    Module module;
    IForeignServiceProvider &provider = module.GetServiceProvider();
    Z_Error error;
    if (!provider.Init(u"sarvelin"_s, error)) throw StartFailure{u"the module could not be started"_s};
    const auto reports = RunUpgrade(host.GetWorkSpace(), provider);
    if (options.example && !provider.TakeExchangeContainer(u"createexample"_s, Z_ExchangeItemClass{u"request"_s}, nullptr))
        throw StartFailure{u"the example could not be made"_s};

    std::optional<Z_Screens> screens;
    if (ZHasScreen()) screens.emplace();
    for (const auto &[kind, text] : reports) ZGetActiveErrorHandler().AddLine(kind, text);
    if (options.request.isEmpty()) return ShowWindow(module);
    SendRequest(provider, options.request);
    return 0;
}

} // namespace

int main(int argc, char **argv) {
    // Otherwise a click overtakes the letters that were typed before it, while GNOME's input method looks at them.
    qputenv("IBUS_ENABLE_SYNC_MODE", "1");
    QCoreApplication::setOrganizationDomain(u"sarvelin"_s);
    QCoreApplication::setApplicationName(u"sarvelin"_s);
    Z_ErrorLog log;
    QStringList complaints;
    int result = 1;
    try {
        QStringList arguments;
        for (int i = 0; i < argc; ++i) arguments << QString::fromLocal8Bit(argv[i]);
        const Options options = ReadOptions(arguments);
        const auto isSet = [](const char *name) { return !qEnvironmentVariableIsEmpty(name); };
        const bool hasWindow = options.request.isEmpty();
        const bool hasDisplay = isSet("DISPLAY") || isSet("WAYLAND_DISPLAY");
        if (!isSet("QT_QPA_PLATFORM")) {
            if (hasWindow && !hasDisplay) throw StartFailure{u"the window needs a display; requests work without one"_s};
            // Wayland loses what is typed between two windows, or gives it to the wrong one.
            qputenv("QT_QPA_PLATFORM", "xcb;wayland");
        }
        setlocale(LC_ALL, "");
        // Without a language, as in a cron job, Qt takes this one by itself, but says so in four lines.
        if (!hasWindow && qstrcmp(nl_langinfo(CODESET), "UTF-8") != 0) qputenv("LC_ALL", "C.UTF-8");
        // Most requests need no display, and what is reported under them belongs in their one line.
        const bool hasDialog =
            hasDisplay && !hasWindow && options.request.value(1).startsWith(u"chooser_"_s, Qt::CaseInsensitive);
        const std::unique_ptr<QCoreApplication> application{hasWindow || hasDialog ? new QApplication{argc, argv}
                                                                                   : new QCoreApplication{argc, argv}};
        std::optional<Z_ErrorHandlerCookie> cookie;
        if (!hasWindow) cookie.emplace(log);
        try {
            result = Run(options);
        } catch (const std::exception &error) {
            // Whoever starts the program from a menu reads no terminal.
            if (hasWindow)
                ZShowMessage(
                    {QString::fromUtf8(error.what()), ZGetText(u"ZST_FEHLER"_s), Z_MessageBox::Failure, Z_MessageBox::Ok});
            throw;
        }
    } catch (const std::exception &error) {
        complaints << QString::fromUtf8(error.what());
    }
    // An answer tells that something has failed, for example an export, in its own way.
    if (log.HasErrors()) result = 1;
    for (const auto &line : log.GetLines()) complaints << line.text;
    if (!complaints.isEmpty()) std::fprintf(stderr, "%s\n", qUtf8Printable(complaints.join(u"; "_s).simplified()));
    return result;
}
