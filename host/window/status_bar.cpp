#include "host/window/status_bar.h"

#include <QEvent>
#include <QLabel>
#include <QProgressBar>
#include <QTime>

#include "common/app_name.h"
#include "common/computer/key_info.h"
#include "packages/framework/translation/texts.h"

namespace orv {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

TMainStatusBar::TMainStatusBar() : FSpooler(new QProgressBar) {
  FReadOnly = AddLabel(N_("Read only"));
  FReadOnly->setStyleSheet(u"color: #da4453; font-weight: bold"_s);
  FReadOnly->hide();
  FTime = AddLabel("");

  SetText(*FSpooler, N_("Spooler"), "format");
  SetHint(*FSpooler, N_("Spooler"), N_("Show spoolers"));
  FSpooler->setValue(0);
  FSpooler->setFixedSize(130, fontMetrics().height() + 2);
  FSpooler->setCursor(Qt::PointingHandCursor);
  FSpooler->installEventFilter(this);
  addPermanentWidget(FSpooler);

  FNumLock = AddLabel(N_("NUM"));
  FCapsLock = AddLabel(N_("CAPS"));
  auto* const product = new QLabel(TzelUtils::GetAppCommercialName(u"ORV"_s, false));
  QFont slanted = product->font();
  slanted.setBold(true);
  slanted.setItalic(true);
  product->setFont(slanted);
  product->setContentsMargins(6, 0, 8, 0);
  addPermanentWidget(product);

  FAnimation.setInterval(250ms);
  FAnimation.callOnTimeout([this] { FSpooler->setValue((FSpooler->value() + 2) % 102); });
  FClock.callOnTimeout(this, &TMainStatusBar::Tick);
  FClock.start(1s);
  Tick();
}

QLabel* TMainStatusBar::AddLabel(const char* text) {
  auto* const label = new QLabel;
  if (*text) SetText(*label, text);
  label->setContentsMargins(6, 0, 6, 0);
  addPermanentWidget(label);
  return label;
}

void TMainStatusBar::SetReadOnly(bool value) {
  FReadOnly->setVisible(value);
}

void TMainStatusBar::StopJobAnimation() {
  FAnimation.stop();
  FSpooler->setValue(0);
}

void TMainStatusBar::Tick() {
  FTime->setText(QTime::currentTime().toString(u"hh:mm:ss"_s));
  const TzelKeyInfo keys;
  FNumLock->setEnabled(keys.NumLock());
  FCapsLock->setEnabled(keys.CapsLock());
}

bool TMainStatusBar::eventFilter(QObject*, QEvent* event) {
  if (event->type() == QEvent::MouseButtonRelease) emit SpoolerClicked();
  return false;
}

}  // namespace orv
