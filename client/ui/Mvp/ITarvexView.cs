namespace TarvexLib;

public interface ITarvexView
{
    /// <summary>Copies what the presenter says into the widgets.</summary>
    void OnChanged();

    /// <returns>False if the view has a presenter already, which it keeps.</returns>
    bool Attach(TarvexPresenter presenter);

    void Detach();
}
