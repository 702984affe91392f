#include "common/computer/system_events.h"

#include <fcntl.h>
#include <sys/timerfd.h>
#include <unistd.h>

#include <QEvent>
#include <QFile>
#include <QGuiApplication>
#include <QRegularExpression>
#include <QScreen>

using namespace Qt::StringLiterals;

namespace orv {
namespace {

// Sets a timer that never expires. The system cancels it when the clock is changed, which notifies
// us.
void Arm(int clock) {
  itimerspec never{};
  never.it_value.tv_sec = std::numeric_limits<int32_t>::max();
  timerfd_settime(clock, TFD_TIMER_ABSTIME | TFD_TIMER_CANCEL_ON_SET, &never, nullptr);
}

}  // namespace

TzelSystemEvents::TzelSystemEvents(const QString& systemRoot)
    : FSystemRoot(systemRoot), FMedia(Media()) {
  WatchMedia();
  WatchClock();
  WatchScreens();
  connect(qGuiApp, &QGuiApplication::fontDatabaseChanged, this, &TzelSystemEvents::FontChange);
  qGuiApp->installEventFilter(this);
}

TzelSystemEvents::~TzelSystemEvents() {
  // The notifiers must be deleted before their descriptors are closed.
  qDeleteAll(findChildren<QSocketNotifier*>());
  if (FMounts >= 0) close(FMounts);
  if (FClock >= 0) close(FClock);
}

void TzelSystemEvents::WatchMedia() {
  FMounts = open("/proc/self/mountinfo", O_RDONLY | O_CLOEXEC);
  if (FMounts < 0) return;
  const auto* const notifier = new QSocketNotifier(FMounts, QSocketNotifier::Exception, this);
  connect(notifier, &QSocketNotifier::activated, this, &TzelSystemEvents::CheckMedia);
}

void TzelSystemEvents::WatchClock() {
  FClock = timerfd_create(CLOCK_REALTIME, TFD_NONBLOCK | TFD_CLOEXEC);
  if (FClock < 0) return;
  Arm(FClock);
  const auto* const notifier = new QSocketNotifier(FClock, QSocketNotifier::Read, this);
  connect(notifier, &QSocketNotifier::activated, this, [this] {
    Arm(FClock);
    Q_EMIT TimeChange();
  });
}

void TzelSystemEvents::WatchScreens() {
  const auto report = [this] {
    const QScreen* const screen = QGuiApplication::primaryScreen();
    if (screen)
      Q_EMIT DisplayChange(screen->depth(), screen->size().width(), screen->size().height());
  };
  const auto watch = [this, report](const QScreen* screen) {
    connect(screen, &QScreen::geometryChanged, this, report);
  };
  for (const QScreen* const screen : QGuiApplication::screens()) watch(screen);
  connect(qGuiApp, &QGuiApplication::screenAdded, this, watch);
  connect(qGuiApp, &QGuiApplication::primaryScreenChanged, this, report);
}

bool TzelSystemEvents::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::ApplicationPaletteChange && watched == qGuiApp)
    Q_EMIT SysColorChange();
  return QObject::eventFilter(watched, event);
}

QStringList TzelSystemEvents::Media() const {
  // The fields of a line are: ... mount point ... " - " file system, device .... Blanks are written
  // as "\040".
  static const QRegularExpression line(u"^(?:\\S+ ){4}(\\S+) .* - \\S+ /dev/(?:sr|fd|mmcblk)\\d"_s,
                                       QRegularExpression::MultilineOption);
  QStringList folders;
  QFile mounts(FSystemRoot + u"/proc/self/mountinfo"_s);
  if (!mounts.open(QIODevice::ReadOnly)) return folders;
  auto matches = line.globalMatch(QString::fromUtf8(mounts.readAll()));
  while (matches.hasNext()) folders += matches.next().captured(1).replace(u"\\040"_s, u" "_s);
  return folders;
}

void TzelSystemEvents::CheckMedia() {
  const QStringList before = std::exchange(FMedia, Media());
  const QStringList now = FMedia;
  for (const QString& folder : before) {
    if (!now.contains(folder)) Q_EMIT DeviceRemoved(folder);
  }
  for (const QString& folder : now) {
    if (!before.contains(folder)) Q_EMIT DeviceAdded(folder);
  }
}

}  // namespace orv
