using Engine.Scenes;

namespace Kestrune;

/// <summary>Passes a press of the back key to the handlers of open screens; if none handles it, the exit handlers run.</summary>
public sealed class AndroidBackButton : Component
{
    readonly List<Func<bool>?> onBackButton = [];
    readonly List<(string Name, Func<bool> Handler)?> onBackPopup = [];

    public static AndroidBackButton Instance { get; private set; } = null!;

    public event Action? OnExitButton;

    public void AddBackButtonHandler(Func<bool> handler) => onBackButton.Add(handler);
    public void RemoveBackButtonHandler(Func<bool> handler) => onBackButton.Remove(handler);

    /// <summary>Does nothing if there is already a handler with that name.</summary>
    public void AddBackPopupHandler(string name, Func<bool> handler)
    {
        if (!onBackPopup.Exists(pair => pair?.Name == name))
            onBackPopup.Add((name, handler));
    }

    public void RemoveBackPopupHandler(string name, Func<bool> handler)
    {
        var index = onBackPopup.FindIndex(pair => pair?.Name == name);
        if (index >= 0)
            onBackPopup.RemoveAt(index);
    }

    public void AddExitButtonHandler(Action action) => OnExitButton += action;

    protected override void Created()
    {
        Instance = this;
        Game.Scenes.Unloaded += OnUnloaded;
        Game.Scenes.Keep(Node);
    }

    protected override void Frame()
    {
        if (!Game.Input.BackPressed)
            return;

        var handled = false;
        foreach (var pair in onBackPopup.ToArray())
            handled |= pair?.Handler() == true;
        foreach (var handler in onBackButton.ToArray())
            handled |= handler?.Invoke() == true;
        if (!handled)
            OnExitButton?.Invoke();
    }

    void OnUnloaded(Scene scene)
    {
        // Other parts of the system may load this scene; the game has none of that name.
        if (scene.Name != "Field")
            return;

        onBackButton.Clear();
        onBackPopup.Clear();
        OnExitButton = null;
    }
}
