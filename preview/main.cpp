// orvpreview: shows the preview of a file in a window, creates its thumbnail, or registers itself.
#include <QApplication>
#include <QFileInfo>
#include <QIcon>
#include <QLocale>
#include <iostream>

#include "common/start/application.h"
#include "common/text/translate.h"
#include "common/text/translations.h"
#include "preview/file_preview.h"
#include "preview/label_preview.h"
#include "preview/registration.h"

namespace orv {
namespace {

constexpr const char* kUsage = R"(orvpreview FILE
orvpreview --thumbnail SIZE FILE PNG
orvpreview --register [user]
orvpreview --unregister [user]
)";

class TPane : public QWidget {
 public:
  explicit TPane(const QString& path) {
    setWindowTitle(QFileInfo(path).fileName());
    setWindowIcon(QIcon(QStringLiteral(":/preview/orvlabel.svg")));
    resize(888, 510);
    show();
    FHandler->Initialize(path, 0);
    FHandler->SetWindow(this, rect());
    FHandler->DoPreview();
  }

 protected:
  void resizeEvent(QResizeEvent*) override { FHandler->SetRect(rect()); }

 private:
  std::unique_ptr<TComFilePreviewHandler> FHandler = CreatePreviewHandler();
};

int Run(const QStringList& arguments) {
  const QString command = arguments.value(0);
  if (command == u"--thumbnail" && arguments.size() == 4) {
    if (WriteThumbnail(arguments[2], arguments[1].toInt(), arguments[3])) return 0;
    std::cerr << gettext("The file has no preview, or the thumbnail cannot be written.") << '\n';
    return 1;
  }
  if (command == u"--register" || command == u"--unregister") {
    if (DllInstall(command == u"--register", arguments.value(1)) == TPreviewResult::S_OK) return 0;
    std::cerr << gettext("The data folder cannot be changed. Add \"user\", or run this as root.")
              << '\n';
    return 1;
  }
  if (arguments.size() != 1 || command.startsWith(u"--")) {
    std::cerr << kUsage;
    return 2;
  }
  const TPane pane(command);
  return QApplication::exec();
}

}  // namespace
}  // namespace orv

int main(int argc, char** argv) {
  const bool showsWindow = argc > 1 && !std::string_view(argv[1]).starts_with("--");
  if (!showsWindow) qputenv("QT_QPA_PLATFORM", "offscreen");
  const auto application = orv::MakeApplication<QApplication>(argc, argv);
  // Sets the language explicitly, because the user's locale may not be installed on a fresh system.
  qputenv("LANGUAGE", QLocale(QLocale::system().language()).name().toUtf8());
  orv::OpenTranslations();
  return orv::Run(QApplication::arguments().mid(1));
}
