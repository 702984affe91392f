#include "packages/aux/core/prompts/prompt_input.h"

#include <QAbstractItemView>
#include <QCoreApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QStyle>

#include "base/one_of.h"
#include "common/text/translate.h"
#include "drawing/shapes/shape_guards.h"
#include "model/document/datasources/datasource.h"
#include "model/document/prompts/prompt.h"
#include "packages/aux/core/records/lookup_combo_box.h"
#include "packages/framework/controls/mask_edit.h"

namespace orv {
namespace {

class TEditInput : public TPromptInput {
 public:
  explicit TEditInput(QWidget* parent) : TPromptInput(new TzelMaskEdit, parent) {
    connect(&Edit(), &QLineEdit::textEdited, this, &TPromptInput::Edited);
  }

  TPromptInputKind Kind() const override { return TPromptInputKind::Edit; }
  void Show(TzelPrompt& prompt) override {
    constexpr int kUnlimited = 32767;
    Edit().setMaxLength(prompt.InputLength() > 0 ? prompt.InputLength() : kUnlimited);
    Edit().SetEditMask(prompt.InputMask());
    ShowDefault(prompt);
  }
  QString Text() const override { return Edit().text(); }
  void SetText(const QString& text) override {
    if (text == Text()) return;
    Edit().setText(text);
    Edit().setCursorPosition(0);  // makes a narrow edit show the beginning of the text
  }
  bool IsComplete() const override { return Edit().hasAcceptableInput(); }
  QLineEdit* LineEdit() const override { return &Edit(); }

 private:
  int FrameWidth() const override { return 12; }
  TzelMaskEdit& Edit() const { return static_cast<TzelMaskEdit&>(Control()); }
};

constexpr auto kShortcutModifiers = Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier;

template <typename ComboBox>
class TListInput : public TPromptInput {
 public:
  explicit TListInput(QWidget* parent) : TPromptInput(new ComboBox, parent) {
    connect(&Box(), &QComboBox::currentTextChanged, this, &TPromptInput::Edited);
    connect(&Box(), &QComboBox::activated, this, &TListInput::Finish);
    Box().view()->installEventFilter(this);
  }

  QLineEdit* LineEdit() const override { return Box().lineEdit(); }

 protected:
  // Shows the text that the user has typed into a list with fixed entries. The text may match one
  // of them or none.
  virtual void ShowTyped(const QString& text) = 0;
  // Returns the row with this text, or -1. An exact match has priority over one with another letter
  // case.
  int RowOf(const QString& text) const {
    const int row = Box().findText(text);
    return row >= 0 ? row : Box().findText(text, Qt::MatchFixedString);
  }
  int FrameWidth() const override { return 16 + style()->pixelMetric(QStyle::PM_ScrollBarExtent); }
  ComboBox& Box() const { return static_cast<ComboBox&>(Control()); }

  bool eventFilter(QObject* watched, QEvent* event) override {
    if (watched == Box().view()) return TypesIntoList(*event);
    // FocusIn would be too late: the list may close because of a character that is typed.
    if (event->type() == QEvent::FocusOut) FTyped.clear();
    const bool isTyped =
        event->type() == QEvent::KeyPress && Types(*static_cast<const QKeyEvent*>(event));
    return isTyped || TPromptInput::eventFilter(watched, event);
  }

 private:
  // Returns whether the key is a character of an entry. A space does not begin one: it opens the
  // list.
  bool HasCharacter(const QKeyEvent& key) const {
    const bool opensList = key.key() == Qt::Key_Space && FTyped.isEmpty();
    return !(key.modifiers() & kShortcutModifiers) && !opensList && !key.text().isEmpty() &&
           key.text()[0].isPrint();
  }

  // Closes an open list and types the character into the box. The list would choose the first entry
  // that begins with it. A scanner is faster than the window system, so the closed list may get the
  // next keys, too. Each begins with the event ShortcutOverride, at which Enter would choose.
  bool TypesIntoList(QEvent& event) {
    const bool isKey = event.type() == QEvent::KeyPress;
    if (!isKey && event.type() != QEvent::ShortcutOverride) return false;
    const auto& key = static_cast<const QKeyEvent&>(event);
    if (Box().view()->isVisible()) {
      FTyped.clear();
      FIsClosedByTyping = isKey && HasCharacter(key);
      if (!FIsClosedByTyping) return false;
      Box().hidePopup();
      if (LineEdit()) LineEdit()->selectAll();
    }
    // Enter and Esc have closed the list at their first event. The second one must not reach the
    // window, which it would close.
    if (isKey && FIsClosedByTyping) {
      QKeyEvent typed(key.type(), key.key(), key.modifiers(), key.text());
      QCoreApplication::sendEvent(&Box(), &typed);
    }
    return true;
  }

  // Collects the typed characters. Qt would choose the first entry that begins with them, such as
  // A10 for "A1".
  bool Types(const QKeyEvent& key) {
    if (Box().isEditable() ||
        base::IsOneOf(key.key(), Qt::Key_Shift, Qt::Key_AltGr, Qt::Key_CapsLock))
      return false;
    const bool deletes = key.key() == Qt::Key_Backspace && !(key.modifiers() & kShortcutModifiers);
    if (HasCharacter(key)) {
      if (FTyped.isEmpty()) FEntryBefore = Text();
      FTyped += key.text();
    } else if (deletes && !FTyped.isEmpty()) {
      FTyped.chop(1);
    } else {
      FTyped.clear();
      return false;
    }
    // A fixed list is never emptied, because the label would go on with the entry of before.
    FTyped.isEmpty() ? SetText(FEntryBefore) : ShowTyped(FTyped);
    Box().setProperty("modified", true);
    emit Edited();
    return true;
  }

  QString FTyped;
  QString FEntryBefore;  // which typing has replaced
  bool FIsClosedByTyping = false;
};

class TSelectionInput : public TListInput<TAdvComboBox> {
 public:
  using TListInput::TListInput;

  TPromptInputKind Kind() const override { return TPromptInputKind::Selection; }
  void Show(TzelPrompt& prompt) override {
    const QSignalBlocker quiet(Box());
    Box().SetTypingAllowed(prompt.EditList());
    if (const QStringList& choices = prompt.ChoiceList().Strings(); choices != FChoices) {
      FChoices = choices;
      Box().clear();
      Box().addItems(choices);
    }
    ShowDefault(prompt);
  }
  QString Text() const override {
    return IsComplete() ? Box().currentText() : Box().placeholderText();
  }
  void SetText(const QString& text) override {
    const QSignalBlocker quiet(Box());
    ShowRow(Box().findText(text), text);
    if (Box().isEditable()) Box().setEditText(text);
  }
  bool IsComplete() const override { return Box().isEditable() || Box().currentIndex() >= 0; }

 private:
  void ShowTyped(const QString& text) override { ShowRow(RowOf(text), text); }
  // A combo box with fixed entries can only show another text as its placeholder.
  void ShowRow(int row, const QString& text) {
    Box().setPlaceholderText(row < 0 ? text : QString());
    Box().setCurrentIndex(row);
  }

  QStringList FChoices;
};

class TLookupInput : public TListInput<TLookupComboBox> {
 public:
  explicit TLookupInput(QWidget* parent) : TListInput(parent) {
    connect(&Box(), &TLookupComboBox::ListChanged, this, &TPromptInput::ListChanged);
  }

  TPromptInputKind Kind() const override { return TPromptInputKind::DBLookup; }
  void Show(TzelPrompt& prompt) override {
    const QSignalBlocker quiet(Box());
    Box().SetTypingAllowed(prompt.EditList());
    // Open would turn any prompt into a lookup prompt, so the kind is checked first.
    if (InputKindOf(prompt) == Kind()) Open(prompt.GetLookupDataLink());
    ShowDefault(prompt);
  }
  QString Text() const override { return Box().EditValue(); }
  void SetText(const QString& text) override {
    const QSignalBlocker quiet(Box());
    Box().SetEditValue(text == kNoEntry ? QString() : text);
  }
  bool IsComplete() const override {
    return Box().isEditable() || Box().currentIndex() >= 0 || Box().count() == 0;
  }

 private:
  void ShowTyped(const QString& text) override {
    // The list may show another field than the key. The user can type either value.
    const int row = RowOf(text);
    if (row < 0) return Box().SetEditValue(text);
    Box().setCurrentIndex(row);
  }

  void Open(TzelLookupDatalink& link) {
    Box().SetListSource({&link.GetDataset(), link.KeyField(), link.ListFields(), link.Sorted()});
    link.SetActive(true);
    const bool hadFailed = std::exchange(FHasFailed, !link.GetActive());
    if (FHasFailed && !hadFailed)
      emit LookupFailed(Tr("The data source is not open or lacks the key field."));
  }

  bool FHasFailed = false;
};

}  // namespace

TPromptInputKind InputKindOf(const TzelPrompt& prompt) {
  switch (prompt.GetDataBehavior()) {
    case TzelDataBehavior::zeldbVariable:
      return TPromptInputKind::Selection;
    case TzelDataBehavior::zeldbOLEDatabase:
      return TPromptInputKind::DBLookup;
    default:
      return TPromptInputKind::Edit;
  }
}

TPromptInput* TPromptInput::Create(TPromptInputKind kind, QWidget* parent) {
  if (kind == TPromptInputKind::Selection) return new TSelectionInput(parent);
  if (kind == TPromptInputKind::DBLookup) return new TLookupInput(parent);
  return new TEditInput(parent);
}

TPromptInput::TPromptInput(QWidget* control, QWidget* parent) : QWidget(parent) {
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins({});
  row->addWidget(control);
  setFocusProxy(control);
  control->installEventFilter(this);
  // What is being typed may still become an entry of the list.
  connect(this, &TPromptInput::Edited, this, [this] { MarkNotFound(false); });
}

void TPromptInput::ShowDefault(TzelPrompt& prompt) {
  // Show the default text as a placeholder, because it is printed when the user enters nothing.
  if (LineEdit()) LineEdit()->setPlaceholderText(prompt.DefaultText());
  SetText(ShownValue(prompt));
}

bool TPromptInput::eventFilter(QObject* /*watched*/, QEvent* event) {
  if (event->type() == QEvent::FocusOut) {
    if (static_cast<QFocusEvent*>(event)->reason() != Qt::PopupFocusReason) Finish();
  } else if (event->type() == QEvent::KeyPress) {
    const int key = static_cast<QKeyEvent*>(event)->key();
    if (key == Qt::Key_Return || key == Qt::Key_Enter) Finish();
  }
  return false;
}

void TPromptInput::Finish() {
  emit Finished();
  for (QWidget* const field : QWidgetList{&Control(), LineEdit()})
    if (field) field->setProperty("modified", false);
}

void TPromptInput::SetWidthInCharacters(int count) {
  constexpr int kMostCharacters = 1000;
  const int characters = std::clamp(count, 1, kMostCharacters);
  Control().setFixedWidth(characters * fontMetrics().horizontalAdvance(u'0') + FrameWidth());
}

void TPromptInput::MarkNotFound(bool value) {
  QPalette marked;
  QPalette ordinary;  // for the drop-down list, which would otherwise be red, too
  if (value) {
    for (const auto role : {QPalette::Text, QPalette::ButtonText, QPalette::PlaceholderText}) {
      marked.setColor(role, Qt::red);
      ordinary.setColor(role, palette().color(role));
    }
  }
  Control().setPalette(marked);
  if (auto* const combo = qobject_cast<QComboBox*>(&Control())) combo->view()->setPalette(ordinary);
}

QString ShownValue(TzelPrompt& prompt) {
  const QString value = prompt.DefaultValue();
  const bool isFixedList = InputKindOf(prompt) == TPromptInputKind::Selection && !prompt.EditList();
  if (!isFixedList || !prompt.LastValue().isEmpty()) return value;
  // A default text that is no choice stands for the first one.
  return prompt.ChoiceList().IndexOf(value) < 0 ? prompt.ChoiceList()[0] : value;
}

bool IsUnlisted(TzelPrompt& prompt, const QString& value) {
  if (InputKindOf(prompt) == TPromptInputKind::Selection)
    return !prompt.EditList() && prompt.ChoiceList().IndexOf(value) < 0;
  const TzelLookupDatalink& lookup = prompt.GetLookupDataLink();
  return lookup.KeyFieldIndex() >= 0 && !lookup.Find(value);
}

bool HasDependentList(TzelPrompt& prompt) {
  auto* const source = dynamic_cast<TzelDatasource*>(prompt.GetLookupDataLink().zelDatasource());
  return source && source->DBParameters().Count() > 0;
}

bool HasUnlistedEntry(TzelPrompt& prompt) {
  const bool hasDefaultText = !prompt.GetSourceValue().toString().isEmpty();
  const bool isEntered =
      !prompt.LastValue().isEmpty() || (hasDefaultText && HasDependentList(prompt));
  return isEntered && IsUnlisted(prompt, prompt.GetText());
}

void EnterPromptValue(TzelPrompt& prompt, const QString& text) {
  const TShapeUpdate batch(prompt);
  prompt.SetLastValue(text);
  prompt.SetText(text);
}

void CommitPromptValue(TzelPrompt& prompt, const QString& text) {
  const bool isNew = text != prompt.GetText();
  EnterPromptValue(prompt, text);
  auto* const source = dynamic_cast<TzelDatasource*>(prompt.GetLookupDataLink().zelDatasource());
  if (isNew && source) source->EntryChanged();
}

}  // namespace orv
