/*
 * Opens a modal dialog for one entry, reads the answer while the widgets are still alive and hands
 * it back. Each public function gives Run a filling function, which puts widgets into the dialog,
 * names the one that gets the focus, sets the check and returns a reader. Run shows the dialog and
 * calls the reader after OK. OK asks findFault first, so the reader meets an entry that has passed
 * the check. Without a screen, or after a cancel, the result is an empty optional, which
 * ZChooseRow turns into -1.
 */
#include "host/screen/InputDialogs.h"

#include "host/base/Z_MessageBox.h"
#include "host/base/Z_Resource.h"
#include "host/formula/Z_Formel.h"
#include "host/screen/StandardDialogs.h"
#include "host/screen/Z_Dialog.h"
#include "host/screen/Z_UserScript.h"
#include "host/widgets/AltKeys.h"
#include "host/widgets/Z_Choose.h"
#include "host/widgets/Z_ListView.h"
#include "host/widgets/Z_PrintTextEdit.h"

#include <QBoxLayout>
#include <QDialog>
#include <QDialogButtonBox>
#include <QPlainTextEdit>

namespace {

// A dialog with OK and Cancel below what it asks for. It stays open while something is wrong with that.
class InputDialog : public Z_EntryWindow {
public:
    explicit InputDialog(const QString &titleKey) : Z_EntryWindow{ZGetTopWindow()}, titleKey_{titleKey} {
        setWindowTitle(ZGetText(titleKey));
        auto *const layout = new QVBoxLayout{this};
        layout->addLayout(content);
        auto *const buttons = new QDialogButtonBox;
        auto *const ok = buttons->addButton(ZGetText(u"ZST_OK"_s), QDialogButtonBox::AcceptRole);
        ok->setDefault(true);
        buttons->addButton(ZGetText(u"ZST_ABBRECHEN"_s), QDialogButtonBox::RejectRole);
        ZGiveAltKeys({ok});
        layout->addWidget(buttons);
        connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
        connect(buttons, &QDialogButtonBox::rejected, this, &InputDialog::Discard);
    }
    // Reached by the OK button and by activating a row in ZChooseRow. The filling function must
    // have set findFault and called SetEntry before: an empty std::function throws when called,
    // and entry_ is used without a test.
    void accept() override {
        const QString fault = findFault();
        if (fault.isEmpty()) return QDialog::accept();
        ZNotify(fault, titleKey_);
        entry_->setFocus();
    }
    // Where the user begins, and where he goes on when something is wrong.
    void SetEntry(QWidget *entry) {
        entry_ = entry;
        entry->setFocus();
    }

    QHBoxLayout *const content = new QHBoxLayout;
    // Tells the user what is wrong; empty for a good entry.
    std::function<QString()> findFault;
    // What would be lost.
    std::function<bool()> hasChanges;

protected:
    // A dialog that sets no hasChanges counts as unchanged; of the dialogs here only the formula
    // editor sets it.
    bool HasChanges() override { return hasChanges && hasChanges(); }

private:
    const QString titleKey_;
    QWidget *entry_ = nullptr;
};

// Shows the dialog on the screen thread; the reader takes the result of an accepted one.
template <class Fill> auto Run(const QString &titleKey, Fill fill) {
    // The type is what the reader returns, so readers name std::optional as their return type; its
    // empty value then stands for no answer.
    decltype(fill(std::declval<InputDialog &>())()) result{};
    if (!ZHasScreen()) return result;
    // The lambda writes to result by reference, so it must have run to its end before Run returns.
    ZOnScreenThread([&] {
        InputDialog dialog{titleKey};
        const auto read = fill(dialog);
        // The reader holds bare pointers to widgets that die with the dialog, so it has to be
        // called inside this block.
        if (ZRunModal(dialog)) result = read();
    });
    return result;
}

Z_Edit *AddEdit(InputDialog &dialog, const QString &titleKey) {
    auto *const edit = new Z_Edit;
    dialog.content->addWidget(new QLabel{ZGetText(titleKey)});
    dialog.content->addWidget(edit);
    dialog.SetEntry(edit);
    // The format is asked for when OK is pressed, not here. So a validator that the caller sets
    // after AddEdit still counts.
    dialog.findFault = [edit] {
        // No number is none, but no text is one.
        const bool isMissing = edit->GetFormat() && edit->text().isEmpty();
        return isMissing ? ZGetText(u"ZST_MSG_LEEREINGABENICHTERLAUBT"_s) : edit->GetFault();
    };
    return edit;
}

} // namespace

int ZChooseRow(const QString &titleKey, const std::vector<QString> &columnKeys, const Z_ListItemList &rows) {
    const std::optional<int> chosen = Run(titleKey, [&](InputDialog &dialog) {
        auto *const list = new Z_ListView;
        dialog.content->addWidget(list);
        list->SetMultiSelection(false);
        for (const QString &key : columnKeys) list->AddColumn(ZGetText(key), 200);
        Z_ListItemList places = rows;
        // The index keeps the place in the caller's rows, and the reader returns it, wherever the
        // row stands in the view.
        for (int place = 0; place < places.Anzahl(); ++place) places.pElement(place)->SetIndex(place);
        list->SetItems(places);
        list->SelectPicked();
        dialog.SetEntry(list);
        list->OnActivated([&dialog] { dialog.accept(); });
        // An empty list may be left with OK, as there is nothing to select; the answer is then -1,
        // as after a cancel.
        dialog.findFault = [list] {
            const bool isMissing = list->GetItemCount() > 0 && list->GetSelectedCount() == 0;
            return isMissing ? ZGetText(u"ZST_MSG_ZEILE_FEHLT"_s) : QString{};
        };
        return [list]() -> std::optional<int> {
            const Z_ListItemList selected = list->GetSelectedItems();
            return selected.Anzahl() == 1 ? std::optional{selected.pElement(0)->GetIndex()} : std::nullopt;
        };
    });
    return chosen.value_or(-1);
}

std::optional<double> ZEnterNumber(const QString &titleKey, std::unique_ptr<IValidator> validator) {
    return Run(titleKey, [&](InputDialog &dialog) {
        auto *const edit = AddEdit(dialog, titleKey);
        // Moving out of the captured parameter is right only because Run calls the filling
        // function at most once.
        edit->SetValidator(std::move(validator));
        if (const auto *const format = edit->GetFormat()) dialog.content->addWidget(new QLabel{format->GetSymbol()});
        return [edit]() -> std::optional<double> { return edit->GetDouble(); };
    });
}

std::optional<QString> ZEnterText(const QString &titleKey, int maxLength) {
    return Run(titleKey, [&](InputDialog &dialog) {
        auto *const edit = AddEdit(dialog, titleKey);
        edit->SetTextLimit(maxLength);
        // Whoever only looks, or changes a letter, need not write the rest anew.
        if (const auto *const picked = ZGetPickedValue()) edit->SetText(picked->text);
        // The first letter typed replaces the whole text, while a cursor key keeps it for editing.
        // It comes after SetText, so that the picked text is what gets selected.
        edit->selectAll();
        return [edit]() -> std::optional<QString> { return edit->text(); };
    });
}

std::optional<QString> ZEditFormula(const Z_Formel &kind, const QString &text, int maxLength) {
    return Run(u"ZST_FORMEL"_s, [&](InputDialog &dialog) {
        auto *const edit = new Z_TextFieldOf<QPlainTextEdit>{text};
        // Otherwise the text field would take Tab as a character and the keyboard would not get to
        // the variables.
        edit->setTabChangesFocus(true);
        edit->setMinimumWidth(320);
        auto *const variables = new Z_ListView;
        variables->AddColumn(ZGetText(u"ZST_BERMODUS"_s), 160);
        variables->AddColumn(ZGetText(u"ZST_BEDEUTUNG"_s), 240);
        variables->setMinimumWidth(variables->sizeHint().width());
        Z_ListItemList rows;
        for (const QString &name : kind.GetVarNames()) rows.Add({name, ZGetText(u"ZST_VARIABLE_"_s + name)});
        variables->SetItems(rows);
        // Column 0 holds the variable's name as the formula needs it. It goes in at the cursor or
        // replaces the selection, and the focus returns so that typing can go on.
        variables->OnActivated([edit, variables] {
            edit->insertPlainText(variables->GetSelectedItems().pElement(0)->GetColumnText(0));
            edit->setFocus();
        });
        dialog.content->addWidget(edit, 1);
        dialog.SetEntry(edit);
        dialog.content->addWidget(variables);

        // Line breaks and runs of blanks become single blanks and the ends are trimmed: "a +", a
        // line break and "  b" give "a + b". The check, the comparison and the result share this
        // reader, so they see the same text.
        const auto read = [edit] { return ZGetPlainText(edit->toPlainText()).simplified(); };
        // The text at the start is kept in its simplified form, so a mere line break more is no
        // change.
        dialog.hasChanges = [read, before = read()] { return read() != before; };
        // A std::function must be copyable, which a lambda that owns a unique_ptr is not; hence
        // the shared pointer.
        dialog.findFault = [read, maxLength, validator = std::shared_ptr{kind.CreateValidator()}] {
            // The length counts after simplifying: with a limit of 10, eight characters and five
            // trailing blanks still pass.
            if (maxLength > 0 && read().size() > maxLength)
                return EvaluateString(ZGetText(u"ZST_MSG_TEXT_ZU_LANG"_s), QString::number(maxLength));
            if (validator->Check(read()) == IValidator::State::Valid) return QString{};
            return EvaluateString(ZGetText(validator->GetFaultKey()), validator->GetExample());
        };
        return [read]() -> std::optional<QString> { return read(); };
    });
}
