#include "host/start/splash_screen.h"

#include <QPainter>
#include <QScreen>
#include <QSvgRenderer>

#include "common/app_name.h"
#include "common/text/translate.h"
#include "model/document/entries/history.h"
#include "packages/framework/plugins/standard_services.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;

QString ProductName() {
  return TzelUtils::GetAppCommercialName(u"ORV"_s, false);
}

}  // namespace

TfrmSplashScreen::TfrmSplashScreen()
    : QWidget(nullptr, Qt::SplashScreen), FModules(Tr("Loading modules...")) {
  setWindowTitle(QString::asprintf(gettext("%s splash screen"), qUtf8Printable(ProductName())));
  setFixedSize(520, 280);
  move(screen()->availableGeometry().center() - rect().center());
  FPicture = QPixmap(size() * devicePixelRatio());
  FPicture.fill(Qt::transparent);
  QPainter painter(&FPicture);
  QSvgRenderer(u":/pictures/splash.svg"_s).render(&painter);
}

void TfrmSplashScreen::ShowModule(const QString& text) {
  FModules = QString::asprintf(gettext("Loading module %s"), qUtf8Printable(text));
  repaint();
}

void TfrmSplashScreen::paintEvent(QPaintEvent*) {
  QPainter painter(this);
  painter.drawPixmap(rect(), FPicture);
  painter.setPen(Qt::white);
  const auto write = [&](int y, int pixels, QFont::Weight weight, const QString& text) {
    QFont font = this->font();
    font.setPixelSize(pixels);
    font.setWeight(weight);
    painter.setFont(font);
    painter.drawText(32, y, painter.fontMetrics().elidedText(text, Qt::ElideRight, width() - 64));
  };
  write(88, 36, QFont::Bold, ProductName());
  write(116, 15, QFont::Normal, Tr("Host application") + u"  "_s + SuiteVersion().HostVersion);
  write(232, 13, QFont::Bold, Tr("Starting..."));
  write(254, 13, QFont::Normal, FModules);
}

}  // namespace orv
